namespace Vantrel.Game.Presentation;

/// <summary>A named socket on a character model for equipment.</summary>
public struct EquipmentContainer
{
    public string equipSocket;
    public Transform? transform;

    /// <summary>Shows as long as nothing else is there, as hair does without a hat.</summary>
    public SceneObject? defaultModel;

    /// <summary>Inactive objects in the socket, of which an item activates one.</summary>
    public List<SceneObject> instantiatedObjects;

    public readonly void SetActiveDefaultModel(bool isActive) => defaultModel?.SetActive(isActive);

    public readonly void DeactivateInstantiatedObjects()
    {
        foreach (var sceneObject in instantiatedObjects ?? [])
            sceneObject.SetActive(false);
    }

    /// <summary>Activates only that object; null for an index out of range.</summary>
    public readonly SceneObject? ActivateInstantiatedObject(int index)
    {
        if (instantiatedObjects?.ElementAtOrDefault(index) is not { } chosen)
            return null;
        DeactivateInstantiatedObjects();
        chosen.SetActive(true);
        return chosen;
    }
}

/// <summary>Registers its object as an equipment socket, under the object's name.</summary>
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
