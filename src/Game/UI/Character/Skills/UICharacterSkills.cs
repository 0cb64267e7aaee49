namespace Vantrel.Game.UI;

/// <summary>All skills of a character, with details of the selected one.</summary>
public class UICharacterSkills : OwningCharacterList<UICharacterSkill>
{
    public UICharacterSkill? uiSkillDialog;
    public UICharacterSkill? uiCharacterSkillTemplate;

    // An empty filter allows everything. Skills without a category always pass the category filter.
    public List<string> filterCategories = [];
    public List<SkillType> filterSkillTypes = [];
    public Transform? uiCharacterSkillContainer;

    public UICharacterSkillSelectionManager CacheSkillSelectionManager =>
        UISelectionManager.Of<UICharacterSkillSelectionManager>(this, UISelectionMode.SelectSingle);

    private protected override DetailList<UICharacterSkill> List => field ??=
        new DetailList<UICharacterSkill>(
            this, CacheSkillSelectionManager, uiCharacterSkillTemplate, uiCharacterSkillContainer)
        {
            Dialog = uiSkillDialog,
            FillDialog = entry => uiSkillDialog!.SetupAsDetailsOf(entry),
            Key = static entry => entry.CharacterSkill?.dataId,
        };

    private protected override PlayerParts WatchedParts =>
        PlayerParts.Class | PlayerParts.Level | PlayerParts.Weapons | PlayerParts.Attributes | PlayerParts.EquipItems
            | PlayerParts.Skills;

    protected override void Refill()
    {
        if (character != null && character.GetDatabase() == null)
            return;
        List.Fill(character?.GetCaches().Skills, (_, skill, entry) =>
        {
            if (!IsListed(skill.Key))
                return false;
            entry.Setup(
                new UICharacterSkillData(skill.Key, skill.Value), character, character!.IndexOfSkill(skill.Key.DataId));
            entry.SceneObject.GetInChildren<UICharacterSkillDragHandler>()?.SetupForSkills(entry);
            return true;
        });
    }

    private bool IsListed(BaseSkill skill) =>
        (skill.category.Length == 0 || filterCategories.Count == 0 || filterCategories.Contains(skill.category))
        && (filterSkillTypes.Count == 0 || filterSkillTypes.Contains(skill.SkillType));
}
