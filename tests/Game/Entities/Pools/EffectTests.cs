namespace Vantrel.Game.Tests.Entities;

public class EffectTests : GameTest
{
    private const string EFFECTS = """
        <content>
          <tag name="Wood"/><tag name="Stone"/>
          <template name="Puff"><GameEffect lifeTime="2" poolSize="1"/></template>
          <template name="Aura">
            <GameEffect isLoop="true" lifeTime="1" poolSize="1"/><object name="Light"><ParticleSystem/></object>
          </template>
          <template name="Tracer"><ProjectileEffect poolSize="1"/></template>
          <ImpactEffects name="Marks" defaultEffect="Puff">
            <effects><item tag="Wood" effect="Aura"/><item tag="Stone"/></effects>
          </ImpactEffects>
        </content>
        """;

    [SetUp]
    public void ReadEffects() => World.ReadContent(EFFECTS);

    [Test]
    public void AnEffectFollowsItsTargetAndFadesWhenThatIsDestroyed()
    {
        var body = new SceneObject("Body");
        var aura = PoolSystem.GetInstance(World.Asset<GameEffect>("Aura"))!;
        var particles = aura.SceneObject.GetInChildren<ParticleSystem>()!;
        aura.FollowingTarget = body.Transform;
        body.Transform.Position = Vector3.UnitX;
        Run(5);
        Assert.That((aura.Transform.Position, aura.SceneObject.IsActive, particles.loop),
            Is.EqualTo((Vector3.UnitX, true, true)));
        World.Destroy(body);
        Run(0.5);
        Assert.That((aura.SceneObject.IsActive, particles.loop), Is.EqualTo((true, false)));
        Run(1);
        Assert.That(aura.SceneObject.IsActive, Is.False);
        Assert.That(PoolSystem.GetInstance(World.Asset<GameEffect>("Aura")), Is.SameAs(aura));
        Run(5);
        Assert.That((aura.SceneObject.IsActive, particles.loop), Is.EqualTo((true, true)), "a reused effect loops again");
    }

    [Test]
    public void OneShotAndProjectileEffectsEndByThemselves()
    {
        var puff = PoolSystem.GetInstance(World.Asset<GameEffect>("Puff"))!;
        var tracer = PoolSystem.GetInstance(World.Asset<ProjectileEffect>("Tracer"))!;
        tracer.Setup(distance: 20, speed: 10);
        Run(1.8);
        Assert.That((puff.SceneObject.IsActive, tracer.SceneObject.IsActive), Is.EqualTo((true, true)));
        Assert.That(tracer.Transform.Position.Z, Is.EqualTo(18).Within(0.01));
        Run(0.4);
        Assert.That((puff.SceneObject.IsActive, tracer.SceneObject.IsActive), Is.EqualTo((false, false)));
    }

    [TestCase(0.4f, 0.1, ExpectedResult = true)]
    [TestCase(5, 4, ExpectedResult = true)]
    [TestCase(5, 4.8, ExpectedResult = false, Description = "the last of it fades")]
    public bool AnAreaOfSecondsIsSeenAfter(float duration, double seconds)
    {
        World.ReadContent("<content><template name='Blast'><AreaDamageEntity/><ParticleSystem/></template></content>");
        var blast = PoolSystem.GetInstance(World.Asset<AreaDamageEntity>("Blast"))!;
        blast.Setup(default, duration, applyDuration: 1);
        Run(seconds);
        return blast.SceneObject.Get<ParticleSystem>()!.IsPlaying;
    }

    [TestCase("Wood", ExpectedResult = "Aura")]
    [TestCase("Stone", ExpectedResult = "Puff")]
    [TestCase("", ExpectedResult = "Puff")]
    public string TheSurfaceTagSelectsTheImpactEffect(string tag) =>
        World.Asset<ImpactEffects>("Marks").TryGetEffect(tag)!.SceneObject.Name;

    private void Run(double seconds)
    {
        for (double time = 0; time < seconds - 0.01; time += 0.1)
            World.Frame(0.1);
    }
}
