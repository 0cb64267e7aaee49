namespace Vantrel.Game.UI;

/// <summary>One attribute of a character, and whether its player may put a point into it.</summary>
public class UICharacterAttribute : CharacterAmountEntry<UICharacterAttributeData>
{
    // One of these two is raised on each refresh.
    public ContentEvent onAbleToIncrease = new();
    public ContentEvent onUnableToIncrease = new();

    public CharacterAttribute? CharacterAttribute => Data.characterAttribute;

    public override float Amount => Data.targetAmount;

    public Attribute? Attribute => CharacterAttribute?.GetAttribute();

    /// <summary>The displayed amount changes once the server has applied it.</summary>
    public void OnClickAdd() => OwningCharacter?.CallServerAddAttribute(CharacterAttribute?.dataId ?? 0);

    protected override BaseGameData? Definition => Attribute;

    protected override void UpdateUI()
    {
        // Only spent points count, without equipment and buff bonuses.
        bool isAble = IsOwningCharacter() && Attribute is { } attribute
            && attribute.CanIncreaseAmount(OwningCharacter!, CharacterAttribute!.amount, out _);
        (isAble ? onAbleToIncrease : onUnableToIncrease).Invoke();
    }
}

/// <param name="targetAmount">The displayed amount: spent points plus bonuses.</param>
public struct UICharacterAttributeData(CharacterAttribute characterAttribute, float targetAmount)
{
    /// <summary>The points that the character has put in.</summary>
    public CharacterAttribute? characterAttribute = characterAttribute;
    public float targetAmount = targetAmount;

    public UICharacterAttributeData(CharacterAttribute characterAttribute)
        : this(characterAttribute, characterAttribute.amount) { }

    public UICharacterAttributeData(Attribute attribute, short amount)
        : this(CharacterAttribute.Create(attribute, amount)) { }
}
