namespace Vantrel.Game.Tests.UI;

/// <summary>One player of a <see cref="Session"/>: its world, character and HUD, its mouse and keyboard.</summary>
/// <param name="frame">Runs one frame of all peers.</param>
public sealed class Seat(World world, BaseGameNetworkManager server, Action<double> run, Action frame)
{
    public const double FRAME = 0.02;

    /// <summary>Enough for a request, its answer and the screen's refresh.</summary>
    private const double ANSWER = 0.2;

    public World World => world;

    public Hand Hand { get; } = new(world, frame);

    public bool IsPlaying => Do(static () =>
        BasePlayerCharacterController.OwningCharacter != null && BaseUISceneGameplay.Singleton != null);

    /// <summary>This peer's copy.</summary>
    public BasePlayerCharacterEntity Player => Do(static () => BasePlayerCharacterController.OwningCharacter!);

    /// <summary>The server's copy of the character. Change it with the server's world as the current one.</summary>
    public BasePlayerCharacterEntity ServerCopy =>
        server.Assets.TryGet<BasePlayerCharacterEntity>(Player.ObjectId, out var character)
            ? character!
            : throw new AssertionException($"The server has no {Player}.");

    private bool AimsAtCrosshair => Do(static () => BasePlayerCharacterController.Singleton!.AimsAtCrosshair);

    public SceneObject Hud => Do(static () => BaseUISceneGameplay.Singleton!.SceneObject);

    /// <summary>A part of the HUD by its path; fails the test when there is none.</summary>
    public SceneObject this[string path] => Hud.Find(path) ?? throw new AssertionException($"The HUD has no \"{path}\".");

    public void Do(Action action)
    {
        using (world.Enter())
            action();
    }

    public T Do<T>(Func<T> action)
    {
        using (world.Enter())
            return action();
    }

    /// <summary>Changes the server's copy of the character and waits until this peer has it.</summary>
    public void OnServer(Action<BasePlayerCharacterEntity> change)
    {
        var character = ServerCopy;
        using (server.World.Enter())
            change(character);
        run(ANSWER);
    }

    public void Give(string item, short amount = 1) => OnServer(character =>
        character.IncreaseItems(CharacterItem.Create(character.World.Asset<BaseItem>(item), 1, amount)));

    public int IndexInBag(string item) =>
        Do(() => Player.NonEquipItems.ToList().FindIndex(carried => carried.GetItem()?.Id == item));

    public bool Shows(string path) => this[path].ActiveInHierarchy;

    public string TextOf(string path) => this[path].Get<Text>()!.text;

    public void Click(string path) => Click(this[path]);

    public void Click(SceneObject widget, KeyCode button = KeyCode.Mouse0)
    {
        Assert.That(widget.ActiveInHierarchy, $"{widget} isn't shown.");
        Hand.Click(widget, button);
        run(ANSWER);
    }

    public void Drag(SceneObject from, SceneObject to)
    {
        Hand.Drag(from, to);
        run(ANSWER);
    }

    public void Tap(params KeyCode[] keys)
    {
        Hand.Tap(keys);
        run(ANSWER);
    }

    /// <summary>Presses the button of the global input dialog.</summary>
    public void ConfirmInput() => Click(Do(static () => UISceneGlobal.Singleton!.uiInputDialog!.buttonConfirm!.SceneObject));

    /// <summary>Types over the amount of the global input dialog and confirms it.</summary>
    public void EnterAmount(int amount)
    {
        Hand.Type($"{amount}");
        ConfirmInput();
    }

    /// <summary>Reads the global message dialog and closes it; null if it isn't shown.</summary>
    public string? TakeMessage() => Do(static () =>
    {
        var dialog = UISceneGlobal.Singleton!.uiMessageDialog!;
        string? description = dialog.IsVisible() ? dialog.uiTextDescription!.text : null;
        dialog.Hide();
        return description;
    });

    /// <summary>In the settings, over all other windows.</summary>
    /// <param name="language">As its button is named.</param>
    public void ChooseLanguage(string language)
    {
        Do(() =>
        {
            this["SystemMenu"].SetActive(true);
            this["SystemMenu/Settings"].SetActive(true);
        });
        run(0.1);
        Click($"SystemMenu/Settings/Body/Language/{language}");
        Do(() => this["SystemMenu"].SetActive(false));
    }

    /// <summary>Steps up to an NPC and opens the dialog.</summary>
    public void TalkTo(string title)
    {
        var person = Do(() => world.FindAll<NpcEntity>().First(person => person.Title == title));
        OnServer(character => character.Teleport(person.Transform.Position + Vector3.UnitX));
        Do(() => Player.CallServerNpcActivate(person.ObjectId));
        run(ANSWER);
    }

    /// <summary>Points at a place in the world, with the cursor or with the crosshair.</summary>
    public void AimAt(Vector3 point)
    {
        // In several steps: the camera may still follow the character, and moves round the shoulder as it turns.
        for (int step = 0; step < 20; step++)
        {
            PointAt(point);
            if (AimsAtCrosshair)
                run(2 * FRAME);
            else
                frame();
        }
    }

    /// <summary>The same from where the camera is now, in the next frame.</summary>
    public void PointAt(Vector3 point)
    {
        var view = Do(static () => BasePlayerCharacterController.Singleton!.CacheGameplayCameraControls!);
        if (!AimsAtCrosshair)
        {
            world.Input.Next.Pointer = Do(() => view.CacheCamera!.WorldToScreenPoint(point)).AsVector2();
            return;
        }
        var angles = MathEx.ToEuler(MathEx.LookRotation(point - view.CacheCameraTransform.Position));
        (view.xRotation, view.yRotation) = (MathEx.AngleChange(0, angles.X), angles.Y);
    }

    /// <summary>Clicks an entry of the open dialog's menu.</summary>
    public void Answer(int index) => Click(this["Talk/Menu"].Children[index]);
}
