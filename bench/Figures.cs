using Vantrel.Desktop;
using Vantrel.Desktop.Drawing;
using Raylib = Raylib_cs.Raylib;

namespace Vantrel.Bench;

/// <summary>
/// A frame with 60 equipped characters in view who run and attack, beside the same frame without animation. On the lowest
/// quality; needs a display.
/// </summary>
internal sealed class Figures : Benchmark
{
    private const int PEOPLE = 60;

    public override void Run()
    {
        using var moving = new Crowd(isMoving: true);
        using var still = new Crowd(isMoving: false);
        using var window = new GameWindow(moving.World, 1280, 720);
        window.Painter.Quality = Quality.All[0];
        Compare(
            $"{PEOPLE} moving people, {window.Painter.Quality.Name}", () => Show(moving),
            "the same people standing still", () => Show(still), times: 3);
        Compare("their motion alone", () => moving.Frame(), "the still world's frame", () => still.Frame(), times: 20);

        void Show(Crowd crowd)
        {
            crowd.Frame();
            using var entry = crowd.World.Enter();
            window.Painter.Draw(crowd.World);
            // Waits for the GPU, so that the driver's work isn't charged to the next measurement.
            Gl.Finish();
            Raylib.EndDrawing();
        }
    }

    private sealed class Crowd : IDisposable
    {
        private static readonly string[] Weapons = ["WatchBlade", "Billhook", "AshBow", "FlashlockMusket"];

        private readonly List<BaseCharacterModel> people = [];
        private readonly bool isMoving;
        private int frames;

        public Crowd(bool isMoving)
        {
            this.isMoving = isMoving;
            using var entry = World.Enter();
            World.LoadContent(World.FindContentFolder());
            World.Instantiate(World.Asset<GameInstance>("Game")).DoNotLoadHomeScene = true;
            // The game data is loaded in the first frame.
            World.Frame(0);
            for (int i = 0; i < PEOPLE; i++)
                people.Add(Add(i));
            var camera = new SceneObject("Camera").Add<Camera>();
            camera.Transform.Position = new Vector3(0, 4.5f, -7);
            camera.Transform.Rotation = MathEx.Euler(18, 0, 0);
            // Warm-up until each has attacked twice: a clip is mapped to the bones when it is first played.
            for (int i = 0; i < 2 * PEOPLE; i++)
                Frame();
        }

        public World World { get; } = new() { HasGraphics = true };

        /// <summary>Each character runs in one direction and attacks once a second.</summary>
        public void Frame()
        {
            using (World.Enter())
            {
                frames++;
                for (int i = 0; isMoving && i < people.Count; i++)
                {
                    people[i].SetMovementState(
                        (MovementState)(1 << i % 4) | MovementState.IsGrounded, ExtraMovementState.None, default);
                    if ((frames + i) % PEOPLE == 0)
                        people[i].PlayActionAnimation(AnimActionType.AttackRightHand, WeaponOf(i).WeaponType.DataId, 0);
                }
            }
            World.Frame(1.0 / 60);
        }

        public void Dispose() => World.Dispose();

        private WeaponItem WeaponOf(int i) => World.Asset<WeaponItem>(Weapons[i % Weapons.Length]);

        private BaseCharacterModel Add(int i)
        {
            var person = World.Instantiate(World.Asset<BaseCharacterModel>("PersonBody"));
            person.Transform.Position = new Vector3((i % 10 - 4.5f) * 1.1f, 0, i / 10 * 1.6f);
            person.SetEquipWeapons(new EquipWeapons { rightHand = CharacterItem.Create(WeaponOf(i)) });
            string[] livery = ["WatchCap", "WatchCoat", "WatchBoots"];
            person.SetEquipItems([.. livery.Select(name => CharacterItem.Create(World.Asset<BaseItem>(name)))]);
            if (!isMoving)
                person.SceneObject.Get<Animator>()!.IsEnabled = false;
            return person;
        }
    }
}
