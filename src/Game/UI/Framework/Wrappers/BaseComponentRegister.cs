namespace Vantrel.Game.UI;

/// <summary>Makes the components beside it known to the <see cref="ComponentCollector"/> for as long as they live.</summary>
public abstract class BaseComponentRegister<T> : Component where T : Component
{
    private List<T> registered = [];

    protected override void OnCreate()
    {
        registered = SceneObject.GetAll<T>();
        registered.ForEach(ComponentCollector.Add);
    }

    protected override void OnDestroyed() => registered.ForEach(component => ComponentCollector.Remove(component));
}

public sealed class TextWrapperRegister : BaseComponentRegister<TextWrapper>;

public sealed class InputFieldWrapperRegister : BaseComponentRegister<InputFieldWrapper>;

public sealed class DropdownWrapperRegister : BaseComponentRegister<DropdownWrapper>;
