namespace Vantrel.Game.Tests.Entities;

public class LifeTimeTests
{
    [TestCase(60)]
    [TestCase(7 * 86400, Description = "a week")]
    [TestCase(1000 * 86400, Description = "years")]
    public void AStructureAges(int lifeTime)
    {
        using var game = Moor.Start(
            $"""<template name="Hut"><BuildingEntity lifeTime="{lifeTime}"/><BoxCollider/></template>""");
        game.FrameSeconds = 1 / 60.0;
        var hut = game.Server.Spawn<BuildingEntity>("Hut", set: hut => hut.RemainsLifeTime = lifeTime);
        game.Run(30);
        Assert.That(lifeTime - hut.RemainsLifeTime, Is.EqualTo(30).Within(4));
    }
}
