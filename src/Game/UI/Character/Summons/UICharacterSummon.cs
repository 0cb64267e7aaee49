namespace Vantrel.Game.UI;

/// <summary>A pet, or all summons of one skill: their source, status and remaining time.</summary>
public class UICharacterSummon : UIDataForCharacter<CharacterSummon>
{
    public UILocaleKeySetting formatKeyTitle = UIFormatKeys.UI_FORMAT_SIMPLE;

    /// <summary>{0}: seconds.</summary>
    public UILocaleKeySetting formatKeySummonRemainsDuration = UIFormatKeys.UI_FORMAT_SIMPLE;

    /// <summary>{0}: how many there are.</summary>
    public UILocaleKeySetting formatKeySummonStack = UIFormatKeys.UI_FORMAT_SIMPLE;
    public TextWrapper? uiTextTitle;
    public Image? imageIcon;
    public TextWrapper? uiTextRemainsDuration;
    public TextWrapper? uiTextStack;

    /// <summary>Shows the summoned entity; the first one of a stack.</summary>
    public UICharacter? uiCharacter;
    public ContentEvent onTypeIsSkill = new();
    public ContentEvent onTypeIsPet = new();
    public ContentEvent onStackEntriesEmpty = new();
    public ContentEvent onStackEntriesNotEmpty = new();

    /// <summary>The same skill's other summons, by object id.</summary>
    private readonly Dictionary<uint, CharacterSummon> stackingEntries = [];
    private ShownCountdown countdown;

    public CharacterSummon? CharacterSummon => Data;

    public override object? Subject => CharacterSummon?.objectId;

    public override void Setup(CharacterSummon data, ICharacterData? character, int indexOfData)
    {
        base.Setup(data, character, indexOfData);
        ClearStackingEntries();
    }

    public void AddStackingEntry(CharacterSummon summon)
    {
        stackingEntries[summon.objectId] = summon;
        ShowStack();
    }

    public void RemoveStackingEntry(uint objectId)
    {
        stackingEntries.Remove(objectId);
        ShowStack();
    }

    public void ClearStackingEntries()
    {
        stackingEntries.Clear();
        ShowStack();
    }

    /// <summary>Pets only: a skill's summons stay until they expire.</summary>
    public void OnClickUnSummon()
    {
        if (Data.type == SummonType.Pet)
            OwningCharacter?.CallServerUnSummon(Data.objectId);
    }

    protected override void UpdateData()
    {
        countdown.Start(Data.summonRemainsDuration);
        BaseGameData? source = Data.type switch
        {
            SummonType.Pet => Data.GetPetItem(),
            SummonType.Skill => Data.GetSkill(),
            _ => null,
        };
        if (Data.type == SummonType.Pet)
            onTypeIsPet.Invoke();
        else if (Data.type == SummonType.Skill)
            onTypeIsSkill.Invoke();
        source.ShowTitle(uiTextTitle, formatKeyTitle);
        source.ShowIcon(imageIcon);
        uiCharacter?.NotForOwningCharacter = true;
        uiCharacter?.ShowIf(source != null && Data.CacheEntity != null, Data.CacheEntity!);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Data is { } summon)
        {
            countdown.Run(
                summon.summonRemainsDuration, World.DeltaTime, 0, default,
                (uiTextRemainsDuration, formatKeySummonRemainsDuration));
        }
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        countdown.Start(0);
    }

    private void ShowStack()
    {
        uiTextStack?.text = formatKeySummonStack.Format((stackingEntries.Count + 1).ToText());
        (stackingEntries.Count == 0 ? onStackEntriesEmpty : onStackEntriesNotEmpty).Invoke();
    }
}

public sealed class CharacterSummonEvent : ContentEvent<CharacterSummon>;

public sealed class UICharacterSummonEvent : ContentEvent<UICharacterSummon>;

public sealed class UICharacterSummonSelectionManager
    : UISelectionManager<CharacterSummon, UICharacterSummon, CharacterSummonEvent, UICharacterSummonEvent>;
