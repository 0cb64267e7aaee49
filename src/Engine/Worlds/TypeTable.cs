using System.Runtime.CompilerServices;

namespace Vantrel.Engine.Worlds;

/// <summary>One object per type, found by array index: a dictionary is too slow for what every entity asks for.</summary>
internal sealed class TypeTable
{
    private static int slotCount;

    private object?[] slots = [];

    public T? Get<T>() where T : class =>
        Slot<T>.Index is var index && (uint)index < (uint)slots.Length ? Unsafe.As<T?>(slots[index]) : null;

    public void Set<T>(T value) where T : class
    {
        if (Slot<T>.Index >= slots.Length)
            Array.Resize(ref slots, Slot<T>.Index * 2 + 1);
        slots[Slot<T>.Index] = value;
    }

    private static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slotCount) - 1;
    }
}
