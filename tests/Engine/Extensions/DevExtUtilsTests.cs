#pragma warning disable IDE0051 // Extension steps are called by reflection, also private ones.

namespace Vantrel.Engine.Tests.Extensions;

public class DevExtUtilsTests
{
    [Test]
    public void HooksRunInTheOrderOfTheFileAndThenThoseOfTheBase()
    {
        var guest = new Guest();
        DevExtUtils.InvokeInstanceDevExtMethods(guest, "Greet", "Marda");
        DevExtUtils.InvokeInstanceDevExtMethods(guest, "greet", "nobody: step names are case-sensitive");
        DevExtUtils.InvokeInstanceDevExtMethods(null, "Greet", "nobody");
        Assert.That(guest.Said, Is.EqualTo(new[] { "second class first, Marda", "then this, Marda", "base, Marda" }));
    }

    [Test]
    public void AnExceptionSkipsOnlyTheRemainingHooksOfItsCall()
    {
        int faults = 0;
        void Count(LogLine line) => faults += line.Kind == LogKind.Exception ? 1 : 0;
        Log.Written += Count;
        var guest = new Guest();
        DevExtUtils.InvokeInstanceDevExtMethods(guest, "Eat");
        DevExtUtils.InvokeInstanceDevExtMethods(guest, "Eat");
        Log.Written -= Count;
        Assert.That(guest.Said, Is.EqualTo(new[] { "soup", "soup" }));
        Assert.That(faults, Is.EqualTo(2));
    }

    [Test]
    public void AChainPassesTheValueFromHookToHook()
    {
        Assert.That(DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(new Purse(5), "Fill", 3), Is.EqualTo(new Purse(16)));
        Assert.That(DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(new Purse(5), "Empty", 3), Is.EqualTo(new Purse(5)));
    }

    [Test]
    public void AChainOfObjectsCallsEachHookOnTheLastResult()
    {
        var rope = new Rope("a");
        Assert.That(DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(rope, "Tie", "-", 2), Is.EqualTo(new Rope("a--2")));
        Assert.That(DevExtUtils.InvokeInstanceDevExtMethodsLoopItself(rope, "Cut"), Is.SameAs(rope));
        Assert.That(DevExtUtils.InvokeInstanceDevExtMethodsLoopItself<Rope>(null, "Tie", "-", 2), Is.Null);
    }

    [Test]
    public void StaticStepsRunStaticHooks()
    {
        var said = new List<string>();
        DevExtUtils.InvokeStaticDevExtMethods(typeof(Guest), "Leave", said, 2);
        Assert.That(said, Is.EqualTo(new[] { "bye bye" }));
    }

    private class Person
    {
        public List<string> Said { get; } = [];

        [DevExtMethods("Greet")]
        protected void Greet(string whom) => Said.Add($"base, {whom}");

        [DevExtMethods("Greet")]
        private void Hidden(string whom) => Said.Add("a base class's private hook never runs");
    }

    private sealed class Guest : Person
    {
        [DevExtMethods("Greet")]
        private void Wave(string whom) => Said.Add($"second class first, {whom}");

        [DevExtMethods("Greet")]
        public void Bow(string whom) => Said.Add($"then this, {whom}");

        [DevExtMethods("Eat")]
        public void Soup() => Said.Add("soup");

        [DevExtMethods("Eat")]
        public void Eel() => throw new InvalidOperationException("a bone");

        [DevExtMethods("Eat")]
        public void Bannock() => Said.Add("bannock");

        [DevExtMethods("Leave")]
        private static void Leave(List<string> said, int times) =>
            said.Add(string.Join(' ', Enumerable.Repeat("bye", times)));
    }

    private readonly record struct Purse(int Gold)
    {
        [DevExtMethods("Fill")]
        public Purse Add(int gold) => new(Gold + gold);

        [DevExtMethods("Fill")]
        public Purse Double(int gold) => new(Gold * 2);
    }

    private sealed record Rope(string Knots)
    {
        [DevExtMethods("Tie")]
        public Rope Knot(string knot, int times) => new(Knots + string.Concat(Enumerable.Repeat(knot, times)));

        [DevExtMethods("Tie")]
        public Rope Count(string knot, int times) => new(Knots + times);
    }
}
