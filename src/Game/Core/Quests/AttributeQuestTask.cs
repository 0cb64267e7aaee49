namespace Vantrel.Game.Core;

/// <summary>Points to be spent on an attribute; what the class brings doesn't count.</summary>
public sealed class AttributeQuestTask : BaseCustomQuestTask
{
    public Attribute? attribute;
    public short amount;

    /// <summary>{0}: points spent so far, {1}: <see cref="amount"/>.</summary>
    public string description = "";

    public List<LanguageData> descriptions = [];

    public override string GetTaskDescription(IPlayerCharacterData character, int progress) =>
        string.Format(Language.GetText(descriptions, description), progress, amount);

    public override int GetTaskProgress(IPlayerCharacterData character, out bool isComplete)
    {
        int index = attribute == null ? -1 : character.IndexOfAttribute(attribute.DataId);
        int progress = index < 0 ? 0 : character.Attributes[index].amount;
        isComplete = progress >= amount;
        return progress;
    }
}
