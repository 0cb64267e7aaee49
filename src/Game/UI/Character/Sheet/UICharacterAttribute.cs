namespace Vantrel.Game.UI;

/// <summary>One attribute of a character, and whether its player may put a point into it.</summary>
public class UICharacterAttribute : CharacterAmountEntry<UICharacterAttributeData>
{
    // One of them at each refresh.
    public ContentEvent onAbleToIncrease = new();
    public ContentEvent onUnableToIncrease = new();

    public CharacterAttribute? CharacterAttribute => Data.characterAttribute;

    public override float Amount => Data.targetAmount;

    public Attribute? Attribute => CharacterAttribute?.GetAttribute();

    /// <summary>The number moves when the server has agreed.</summary>
    public void OnClickAdd() => OwningCharacter?.CallServerAddAttribute(CharacterAttribute?.dataId ?? 0);

    protected override BaseGameData? Definition => Attribute;

    protected override void UpdateUI()
    {
        // Points count, not what equipment and buffs add to them.
        bool isAble = IsOwningCharacter() && Attribute is { } attribute
            && attribute.CanIncreaseAmount(OwningCharacter!, CharacterAttribute!.amount, out _);
        (isAble ? onAbleToIncrease : onUnableToIncrease).Invoke();
    }
}

/// <param name="targetAmount">Shown: the points with all that is added to them.</param>
public struct UICharacterAttributeData(CharacterAttribute characterAttribute, float targetAmount)
{
    /// <summary>The points that the character has put in.</summary>
    public CharacterAttribute? characterAttribute = characterAttribute;
    public float targetAmount = targetAmount;

    public UICharacterAttributeData(CharacterAttribute characterAttribute) : this(characterAttribute, characterAttribute.amount) { }

    public UICharacterAttributeData(Attribute attribute, short amount) : this(CharacterAttribute.Create(attribute, amount)) { }
}
