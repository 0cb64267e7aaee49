/*
 * Puts one animated model at a time on a striped floor and pictures it at short intervals while it
 * moves, strikes, is hit or dies. Put swaps the model, Hold and Wear equip it, Strike starts an
 * attack, and Film then advances time, moves the model and takes the pictures. The camera follows
 * through Aim, which reads the shared figure, turn and distance, so these must be set before
 * filming. The painted and first-person tests place the camera themselves and therefore avoid Film
 * and Aim.
 */
using Vantrel.Game.Entities;
using Vantrel.Game.Presentation;

namespace Vantrel.Gallery;

/// <summary>Frame sequences of animated models, to spot sliding feet, jumping joints and misplaced weapons.</summary>
public class FigurePages : Page
{
    private BaseCharacterModel figure = null!;
    private Camera camera = null!;
    /// <summary>
    /// Degrees round the figure from which Aim looks; 0 is from the front, as the figures run
    /// towards positive Z.
    /// </summary>
    private float turn = 60;
    /// <summary>
    /// Counts on across Film and Turn calls, so that sequences sharing a name get different picture
    /// names.
    /// </summary>
    private int moment;
    /// <summary>
    /// From the camera to the point it looks at; Aim also derives the height of that point from it.
    /// </summary>
    private float distance = 4.2f;

    [SetUp]
    public void SetStage()
    {
        // Set before any frame passes, so that the game's data is there but the home scene does
        // not replace this stage.
        Show("Game").Get<GameInstance>()!.DoNotLoadHomeScene = true;
        camera = World.FindAll<Camera>()[0];
        camera.fieldOfView = 30;
        // 120 planks of half a unit cover Z from -30 to 30. The two colours alternate below zero
        // too, since an odd negative i gives -1 and not 0. Against these stripes a sliding foot
        // shows.
        for (int i = -60; i < 60; i++)
            LayPlank(i * 0.5f, i % 2 == 0 ? new Color(0.55f, 0.5f, 0.4f) : new Color(0.47f, 0.42f, 0.33f));
        Put("PersonBody");
    }

    /// <summary>
    /// Each picture takes five steps of 0.02, as 0.0833 is used up only by the fifth, so the figure
    /// moves 4.6 * 0.1 = 0.46 units between pictures.
    /// </summary>
    [Test]
    public void Runs() => Film("", 8, 0.0833, MovementState.Forward, 4.6f);

    [Test]
    public void Walks() => Film("", 8, 0.0833, MovementState.Forward, 2.3f, ExtraMovementState.IsWalking);

    /// <summary>Plain and then refined, from all sides.</summary>
    [Test]
    public void Livery()
    {
        foreach (short level in (short[])[1, 5])
        {
            // Clothes and both hands get the same level, so that a picture shows one level
            // throughout.
            Wear(level, "WatchCap", "WatchCoat", "WatchBoots");
            Hold("WatchBlade", "BarrelLid", level);
            foreach (int side in (int[])[0, 90, 180, 270])
            {
                turn = side;
                // Film is not used here, so the camera must be moved by hand after each change of
                // turn.
                Aim();
                // Level and angle form the name: level 1 from the front gives "1000", level 5 from
                // 270 degrees "5270".
                Look($"{level}{side:000}", 0.5);
            }
        }
    }

    /// <summary>The muzzle flash belongs at the end of the barrel.</summary>
    [Test]
    public void Shoots()
    {
        Hold("FlashlockMusket");
        Pass(0.3);
        Strike("FlashlockMusket", 0);
        Film("", 1, 0.06, MovementState.None);
        // The flash is started apart from the attack, after one picture without it, and then
        // followed closely at 0.04 seconds.
        figure.PlayWeaponLaunchEffect(AnimActionType.AttackRightHand);
        Film("", 5, 0.04, MovementState.None);
    }

    [Test]
    public void Strikes()
    {
        // The index picks one of the attack animations of the weapon's type; WatchBlade is shown
        // with two.
        foreach (var (weapon, index) in ((string, int)[])
            [("WatchBlade", 0), ("WatchBlade", 1), ("BareFists", 0), ("GuttingKnife", 0), ("Billhook", 0), ("AshBow", 0),
             ("FlashlockMusket", 0), ("SmokeCenser", 0), ("Hatchet", 0)])
        {
            Hold(weapon);
            Pass(0.4);
            Strike(weapon, index);
            Film($"{weapon}{index}", 10, 0.1, MovementState.None);
            // Lets the swing run out, so that it does not blend into the next weapon's pictures.
            Pass(1);
        }
    }

    [Test]
    public void StrikesWhileRunning()
    {
        Hold("WatchBlade");
        Film("", 2, 0.1, MovementState.Forward, 4.6f);
        Strike("WatchBlade", 0);
        Film("", 10, 0.08, MovementState.Forward, 4.6f);
        // The second strike starts during the run and goes on after the figure stops, which tests
        // the change of the legs under a moving upper body.
        Strike("WatchBlade", 0);
        Film("AndStops", 2, 0.08, MovementState.Forward, 4.6f);
        Film("AndStops", 12, 0.06, MovementState.None);
    }

    /// <summary>The same character, animated by three kinds of model.</summary>
    [Test]
    public void Kinds()
    {
        foreach (string name in (string[])["PersonBody", "HillDuellistBody", "ReedDancerBody"])
        {
            Put(name);
            Hold("Billhook");
            Film(name, 2, 0.15, MovementState.Forward);
            Film(name, 1, 0.4, MovementState.Left, extra: ExtraMovementState.IsCrouching);
            Strike("Billhook", 0);
            Film(name, 3, 0.3, MovementState.None);
            // Gives the strike time to end before the hit animation starts.
            Pass(0.8);
            figure.PlayHitAnimation();
            Film(name, 1, 0.15, MovementState.Forward);
            // Death comes last because nothing here revives a figure; the next Put brings a new
            // one.
            figure.SetIsDead(true);
            Film(name, 2, 0.6, MovementState.None);
        }
    }

    [Test]
    public void Creatures()
    {
        string[] creatures =
        [
            "SootHare", "AshMoth", "LampBeetle", "GutterlingBrawler", "GutterlingSpitterLean", "TallowBrute", "Snuffer",
            "MoorRam", "Everwick", "KeepGate", "KeepGuard",
        ];
        foreach (string name in creatures)
        {
            Put(name + "Body");
            // Larger creatures are filmed from further away. A box of 1 by 2 by 1 has a diagonal
            // of about 2.45, which gives 1.2 + 2.2 * 2.45, or about 6.6 units. It must follow Put,
            // as it measures the new figure.
            distance = 1.2f + 2.2f * figure.SceneObject.GetAllInChildren<SkinnedMeshRenderer>()[0].Bounds.Size.Length();
            Film(name, 2, 0.2, MovementState.Forward);
            // Creatures strike without a weapon, so 0 is passed where Strike passes the id of a
            // weapon type.
            figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0);
            Film(name, 4, 0.2, MovementState.None);
            Pass(1);
            figure.PlayHitAnimation();
            Film(name, 1, 0.12, MovementState.None);
            figure.SetIsDead(true);
            Film(name, 3, 0.4, MovementState.None);
        }
    }

    /// <summary>Walks round a corner, strikes, falls.</summary>
    [Test]
    public void Painted()
    {
        (camera.orthographic, camera.orthographicSize) = (true, 1.4f);
        // A flat view straight along Z. Turn leaves the camera alone, whereas Film would tilt it
        // again through Aim.
        camera.Transform.Rotation = Quaternion.Identity;
        foreach (string name in (string[])["PaintedWayfarerBody", "PaintedPilgrimBody", "PaintedGutterlingBody"])
        {
            Put(name);
            camera.Transform.Position = new Vector3(0, 0, -10);
            // Right, then diagonally down, then straight down: the corner is walked in three
            // steps, with a picture after each.
            foreach (var way in (Vector2[])[Vector2.UnitX, new(0.7f, -0.7f), -Vector2.UnitY])
                Turn(name, MovementState.Forward, way, 0.2);
            Turn(name, MovementState.None, new(-0.7f, -0.7f), 0.4);
            figure.PlayActionAnimation(AnimActionType.AttackRightHand, 0, 0);
            Turn(name, MovementState.None, -Vector2.UnitX, 0.3);
            Turn(name, MovementState.None, -Vector2.UnitX, 0.2);
            figure.SetIsDead(true);
            Turn(name, MovementState.None, -Vector2.UnitX, 1.5);
        }
    }

    /// <summary>
    /// Counterpart of Film for painted figures: it passes on the direction they face and keeps them
    /// in place. One picture is taken at the end of the given time.
    /// </summary>
    private void Turn(string name, MovementState state, Vector2 way, double seconds)
    {
        for (double left = seconds; left > 0; left -= 0.02)
        {
            figure.SetMovementState(state, ExtraMovementState.None, way);
            Pass(0.02);
        }
        Look($"{name}-{moment++:00}", 0);
    }

    /// <summary>The first-person model.</summary>
    [Test]
    public void Arms()
    {
        Put("ReedfolkArmsBody");
        (camera.fieldOfView, camera.nearClipPlane) = (60, 0.01f);
        (camera.Transform.Position, camera.Transform.Rotation) = (new Vector3(0, 1.7f, 0), Quaternion.Identity);
        // The arms hang on the camera. Aim would place the camera by the figure, its own child, so
        // only Look is used from here on. The local position is set after parenting because it
        // counts from the camera: 1.7 - 1.56 puts the model's origin 0.14 above the floor.
        figure.SceneObject.SetParent(camera.SceneObject);
        (figure.Transform.LocalPosition, figure.Transform.LocalRotation) = (new Vector3(0, -1.56f, 0), Quaternion.Identity);
        foreach (string weapon in (string[])["BareFists", "FlashlockMusket", "AshBow"])
        {
            Hold(weapon);
            Look(weapon, 0.4);
            Strike(weapon, 0);
            Look(weapon + "Strikes", 0.35);
        }
    }

    private void Put(string body)
    {
        // SetStage calls this while figure is still null, so the check has to cope with null as
        // well as with a destroyed figure.
        if (figure.IsAlive())
            World.DestroyNow(figure.SceneObject);
        figure = Show(body).Get<BaseCharacterModel>()!;
        Pass(0.02);
        figure.SetEquipWeapons(null);
        Pass(0.1);
    }

    private static WeaponItem Weapon(string name) => World.Current.Asset<WeaponItem>(name);

    /// <summary>
    /// The animation is found by the weapon's type and not by what the figure holds, so Hold must
    /// be called before to have the weapon in the picture.
    /// </summary>
    private void Strike(string weapon, int index) =>
        figure.PlayActionAnimation(AnimActionType.AttackRightHand, Weapon(weapon).WeaponType.DataId, index);

    /// <summary>
    /// Replaces both hands at once. Without a left-hand name that hand gets an empty item, so a
    /// weapon held there before is gone.
    /// </summary>
    private void Hold(string rightHand, string? leftHand = null, short level = 1) => figure.SetEquipWeapons(new EquipWeapons
    {
        rightHand = Make(rightHand, level),
        leftHand = leftHand == null ? new CharacterItem() : Make(leftHand, level),
    });

    private void Wear(short level, params string[] items) =>
        figure.SetEquipItems([.. items.Select(name => Make(name, level))]);

    private CharacterItem Make(string name, short level) => CharacterItem.Create(World.Asset<BaseItem>(name), level);

    private void Film(
        string name,
        int count,
        double every,
        MovementState state,
        float speed = 0,
        ExtraMovementState extra = ExtraMovementState.None)
    {
        for (int i = 0; i < count; i++)
        {
            // The state is set anew for each frame and the position is moved by hand, as the model
            // only animates. Aim comes after the move, so that the camera does not lag a step
            // behind.
            for (double left = every; left > 0; left -= 0.02)
            {
                figure.SetMovementState(state | MovementState.IsGrounded, extra, Vector2.Zero);
                figure.Transform.Position += Vector3.UnitZ * speed * 0.02f;
                Aim();
                Pass(0.02);
            }
            // Zero seconds, so that the picture shows the moment just reached and the intervals
            // stay even.
            Look($"{name}-{moment++:00}", 0);
        }
    }

    /// <summary>
    /// Looks at a point above the figure's feet, 0.21 * 4.2 = 0.88 units high at the usual
    /// distance, and steps back from it along the view. The rotation must be set first, since
    /// Forward depends on it.
    /// </summary>
    private void Aim()
    {
        camera.Transform.Rotation = MathEx.Euler(8, turn + 180, 0);
        camera.Transform.Position =
            figure.Transform.Position + Vector3.UnitY * (0.21f * distance) - camera.Transform.Forward * distance;
    }

    private static void LayPlank(float z, Color color)
    {
        var plank = new SceneObject("Plank").Add<MeshRenderer>();
        // A flat quad of two triangles, 4 wide and 0.5 deep, starting at z; the same colour at all
        // corners keeps it even.
        plank.mesh = new Mesh
        {
            Name = "Plank",
            Positions = [new(-2, 0, z), new(2, 0, z), new(2, 0, z + 0.5f), new(-2, 0, z + 0.5f)],
            Colors = [color, color, color, color],
            Indices = [0, 1, 2, 0, 2, 3],
        };
    }
}
