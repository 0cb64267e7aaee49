namespace Vantrel.Game.Presentation;

/// <summary>The visible body of an entity: what hides with it, and where effects are fixed to it.</summary>
public class GameEntityModel : Component
{
    /// <summary>Switched off while the body is hidden.</summary>
    [Authored] protected List<SceneObject> hiddingObjects = [];
    [Authored] protected List<Renderer> hiddingRenderers = [];

    /// <summary>Also switched off in the owner's first-person view.</summary>
    [Authored] protected List<SceneObject> fpsHiddingObjects = [];
    [Authored] protected List<Renderer> fpsHiddingRenderers = [];

    /// <summary>The sockets that effects attach to.</summary>
    public List<EffectContainer> effectContainers = [];

    private Dictionary<string, EffectContainer>? cacheEffectContainers;

    /// <summary>Writing it hides and shows nothing: <see cref="SetVisibleState"/> does.</summary>
    public EVisibleState VisibleState { get; set; }

    /// <summary>Built on first use. The first container of a name that has a transform wins.</summary>
    public IReadOnlyDictionary<string, EffectContainer> CacheEffectContainers
    {
        get
        {
            if (cacheEffectContainers != null)
                return cacheEffectContainers;
            cacheEffectContainers = [];
            foreach (var container in effectContainers.Concat(Sockets?.effectContainers ?? []))
            {
                if (container is { transform: not null, effectSocket.Length: > 0 })
                    cacheEffectContainers.TryAdd(container.effectSocket, container);
            }
            return cacheEffectContainers;
        }
    }

    protected ModelSockets? Sockets => SceneObject.GetInParents<ModelSockets>();

    public void SetVisibleState(EVisibleState visibleState)
    {
        if (VisibleState == visibleState)
            return;
        VisibleState = visibleState;
        if (!Enum.IsDefined(visibleState))
            return;
        SetHiddingObjectsAndRenderers(hiddingObjects, hiddingRenderers, visibleState == EVisibleState.Invisible);
        SetHiddingObjectsAndRenderers(fpsHiddingObjects, fpsHiddingRenderers, visibleState != EVisibleState.Visible);
    }

    public void SetHiddingObjectsAndRenderers(List<SceneObject>? objects, List<Renderer>? renderers, bool isHidding)
    {
        foreach (var hidden in objects ?? [])
            hidden.SetActive(!isHidding);
        foreach (var renderer in renderers ?? [])
            renderer.SceneObject.IsForcedOff = isHidding;
    }

    /// <summary>
    /// Attaches instances of the effects to their sockets; the caller ends them. Null without effects; missing sockets
    /// are skipped.
    /// </summary>
    public List<GameEffect>? InstantiateEffect(IReadOnlyList<GameEffect?>? effects)
    {
        if (effects is not { Count: > 0 })
            return null;
        var made = new List<GameEffect>();
        foreach (var template in effects)
        {
            if (string.IsNullOrEmpty(template?.effectSocket)
                || FindEffectSocket(template.effectSocket) is not { } socket
                || PoolSystem.GetInstance(template, socket.Position, socket.Rotation) is not { } effect)
                continue;
            (effect.FollowingTarget, effect.Body) = (socket, this);
            effect.SceneObject.SetLayerRecursively(GameInstance.Singleton.characterLayer, includeInactive: true);
            AddingNewEffect(effect);
            made.Add(effect);
        }
        return made;
    }

    /// <summary>Where its effects are seen at present; none without that socket.</summary>
    public virtual Transform? FindEffectSocket(string name) => CacheEffectContainers.GetValueOrDefault(name).transform;

    protected virtual void AddingNewEffect(GameEffect newEffect) { }
}

/// <summary>A named socket on a model for effects.</summary>
public struct EffectContainer
{
    public string effectSocket;
    public Transform? transform;
}

/// <summary>Registers its object as an effect socket, under the object's name.</summary>
public sealed class EffectContainerSetter : Component
{
    public SceneObject? defaultModel;

    public void ApplyToCharacterModel(GameEntityModel? gameEntityModel)
    {
        if (gameEntityModel == null)
        {
            Log.Warning(this, "Cannot find game entity model");
            return;
        }
        var containers = gameEntityModel.effectContainers.ToList();
        var own = new EffectContainer { effectSocket = SceneObject.Name, transform = Transform };
        int index = containers.FindIndex(container => container.transform == Transform);
        if (index < 0)
            containers.Add(own);
        else
            containers[index] = own;
        gameEntityModel.effectContainers = containers;
    }
}

public enum EVisibleState
{
    Visible = 0,
    Invisible = 1,
    Fps = 2,
}

public interface IMoveableModel
{
    void SetMoveAnimationSpeedMultiplier(float moveAnimationSpeedMultiplier);

    void SetMovementState(MovementState movementState, ExtraMovementState extraMovementState, Vector2 direction2D);
}

public interface IHittableModel
{
    void PlayHitAnimation();
}

public interface IJumppableModel
{
    /// <summary>Seconds.</summary>
    float GetJumpAnimationDuration();

    void PlayJumpAnimation();
}

public interface IPickupableModel
{
    void PlayPickupAnimation();
}
