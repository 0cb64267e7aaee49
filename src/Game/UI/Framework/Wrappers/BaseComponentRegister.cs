namespace Vantrel.Game.UI;

/// <summary>
/// Registers the components on its object with the <see cref="ComponentCollector"/> until it is destroyed.
/// </summary>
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
