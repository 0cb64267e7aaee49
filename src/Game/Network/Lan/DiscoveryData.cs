using System.Text.Json;

namespace Vantrel.Game.Network;

/// <summary>What a host advertises in LAN discovery.</summary>
/// <param name="id">Of the host's character.</param>
public readonly record struct DiscoveryData(string id, string characterName, short level)
{
    /// <summary>False for malformed data: any machine on the network may reply.</summary>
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

    /// <summary>The wire format: JSON with these three members in this order.</summary>
    public override string ToString() => JsonSerializer.Serialize(this);
}
