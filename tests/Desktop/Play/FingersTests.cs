using System.Runtime.CompilerServices;
using Vantrel.Tests;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Desktop.Tests.Play;

/// <summary>End-to-end touch tests: from an X server's input driver through the window into the touch HUD.</summary>
[Platform("Linux", Reason = "Only an X server tells the window of fingers.")]
public class FingersTests
{
    private const double FRAME = 0.05;

    /// <summary>Timeout of a wait, in frames.</summary>
    private const int LONGEST_WAIT = 2000;

    [Test]
    public void OneFingerWalksWhileASecondTurnsTheCameraAndAThirdOpensTheBag()
    {
        Assume.That(XTouchScreen.IsInstalled, "It needs the full X server, which ./test installs.");
        var folder = Directory.CreateTempSubdirectory("vantrel");
        using var screen = new XTouchScreen();
        using (var world = new World { HasGraphics = true, Random = new RandomStream(1), Folder = folder.FullName })
        using (world.Enter())
        {
            var options = StartOptions.Read(["StartTouch", "--single", "--quality", "low", "--size", "640x360"]);
            using var window = Program.OpenWindow(world, options);
            Program.Open(world, options);
            Play(world, window, screen);
        }
        folder.Delete(recursive: true);
    }

    private static void Play(World world, GameWindow window, XTouchScreen screen)
    {
        int clicks = 0;
        Until(static () => BaseUISceneGameplay.Singleton != null
            && UINetworkSceneLoading.Singleton is { rootObject.IsActive: false });
        var (hud, controller) = (BaseUISceneGameplay.Singleton!.SceneObject, BasePlayerCharacterController.Singleton!);
        var (player, camera) = (controller.PlayerCharacterEntity!, controller.CacheGameplayCameraControls!);
        var (start, yaw) = (player.Transform.Position, camera.yRotation);
        var (stick, open) = (Hand.MiddleOf(hud.Find("Ground/Controls/Stick")!), new Vector2(500, 450));
        var bag = Hand.MiddleOf(hud.Find("Menu/Inventory")!);

        Send(1, TouchPhase.Began, stick);
        Send(1, TouchPhase.Moved, stick - new Vector2(70, 0));
        Send(2, TouchPhase.Began, open);
        Send(2, TouchPhase.Moved, open + new Vector2(60, 0));
        Until(() => camera.yRotation > yaw + 10 && Vector3.Distance(player.Transform.Position, start) > 1);
        Assert.That(Vector2.Distance(world.Input.Touches[1].Position, open + new Vector2(60, 0)), Is.LessThan(3));

        Send(4, TouchPhase.Began, bag);
        Until(() => hud.Find("Menu/Inventory")!.Get<Tip>()!.shown!.IsActive);
        Send(4, TouchPhase.Moved, open);
        Send(4, TouchPhase.Ended, open);
        Until(() => world.Input.Touches.Count == 2);
        Assert.That(hud.Find("Inventory")!.IsActive, Is.False, "it has only read the tooltip");

        // Both arrive before the window polls input again.
        Send(3, TouchPhase.Began, bag);
        Send(3, TouchPhase.Ended, bag);
        Until(() => hud.Find("Inventory")!.IsActive);
        Assert.That(InputManager.GetAxis("Horizontal", raw: false), Is.LessThan(-0.9f), "the stick is still held");

        Send(1, TouchPhase.Ended, stick);
        Send(2, TouchPhase.Ended, open);
        Until(() => world.Input.Touches.Count == 0);
        int end = world.FrameCount + 5;
        Until(() => world.FrameCount == end);
        Assert.That((InputManager.GetAxis("Horizontal", raw: false), clicks), Is.EqualTo((0, 4)), "each finger clicks once");

        void Send(int finger, TouchPhase phase, Vector2 point) => screen.Send(
            finger, phase, Raylib.GetWindowPosition() + point with { Y = world.ScreenSize.Y - point.Y } * world.ScreenScale);

        void Until(Func<bool> isSo, [CallerArgumentExpression(nameof(isSo))] string what = "")
        {
            for (int frame = 0; !isSo(); frame++)
            {
                Assert.That(frame, Is.LessThan(LONGEST_WAIT), what);
                window.RunFrame(FRAME);
                clicks += world.Input.WentDown(KeyCode.Mouse0) ? 1 : 0;
            }
        }
    }
}
