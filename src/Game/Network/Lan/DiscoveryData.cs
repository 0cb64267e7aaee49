using System.Text.Json;

namespace Vantrel.Game.Network;

/// <summary>What a host says of itself to those who look for a game.</summary>
/// <param name="id">Of the host's character.</param>
public readonly record struct DiscoveryData(string id, string characterName, short level)
{
    /// <summary>False for what isn't a host of ours: anybody may answer on a network.</summary>
    public static bool TryRead(string text, out DiscoveryData data)
    {
        data = default;
        try
        {
            data = JsonSerializer.Deserialize<DiscoveryData>(text);
        }
        catch (JsonException)
        {
            return false;
        }
        data = data with { characterName = data.characterName ?? "" };
        return !string.IsNullOrEmpty(data.id) && RecordCheck.IsPlainText(data.characterName);
    }

    /// <summary>As it travels: JSON with these three members in this order.</summary>
    public override string ToString() => JsonSerializer.Serialize(this);
}
