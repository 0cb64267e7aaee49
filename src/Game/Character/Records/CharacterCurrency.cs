namespace Vantrel.Game.Character;

/// <summary>What a player holds of one currency besides gold.</summary>
public class CharacterCurrency : NetSerializable
{
    public static readonly CharacterCurrency Empty = new();

    public int dataId;
    public int amount;

    private Definition<Currency> definition;

    public static CharacterCurrency Create(Currency currency, int amount) => Create(currency.DataId, amount);

    public static CharacterCurrency Create(int dataId, int amount) => new() { dataId = dataId, amount = amount };

    public Currency? GetCurrency() => definition.Get(dataId, static () => GameInstance.Currencies);

    public virtual void Serialize(ByteWriter writer)
    {
        writer.PackedInt(dataId);
        writer.PackedInt(amount);
    }

    public virtual void Deserialize(ByteReader reader)
    {
        dataId = reader.PackedInt<int>();
        amount = reader.PackedInt<int>();
    }
}
