namespace Vantrel.Game.Presentation;

/// <summary>A place on a character for what it wears or holds, by the name that items ask for.</summary>
public struct EquipmentContainer
{
    public string equipSocket;
    public Transform? transform;

    /// <summary>Shows as long as nothing else is there, as hair does without a hat.</summary>
    public SceneObject? defaultModel;

    /// <summary>Hang there already and wait, inactive, for an item that chooses one of them.</summary>
    public List<SceneObject> instantiatedObjects;

    public readonly void SetActiveDefaultModel(bool isActive) => defaultModel?.SetActive(isActive);

    public readonly void DeactivateInstantiatedObjects()
    {
        foreach (var sceneObject in instantiatedObjects ?? [])
            sceneObject.SetActive(false);
    }

    /// <summary>Switches on one alone; none with a number that it doesn't have.</summary>
    public readonly SceneObject? ActivateInstantiatedObject(int index)
    {
        if (instantiatedObjects?.ElementAtOrDefault(index) is not { } chosen)
            return null;
        DeactivateInstantiatedObjects();
        chosen.SetActive(true);
        return chosen;
    }
}

/// <summary>Put on a part of a body, it makes the part a place for equipment, named as its object.</summary>
public sealed class EquipmentContainerSetter : Component
{
    public SceneObject? defaultModel;
    public List<SceneObject> instantiatedObjects = [];

    public void ApplyToCharacterModel(BaseCharacterModel? characterModel)
    {
        if (characterModel == null)
        {
            Log.Warning(this, "Cannot find character model");
            return;
        }
        var containers = characterModel.equipmentContainers.ToList();
        var own = new EquipmentContainer
        {
            equipSocket = SceneObject.Name,
            transform = Transform,
            defaultModel = defaultModel,
            instantiatedObjects = instantiatedObjects,
        };
        int index = containers.FindIndex(container => container.transform == Transform);
        if (index < 0)
            containers.Add(own);
        else
            containers[index] = own;
        characterModel.equipmentContainers = containers;
    }
}
