using System.Reflection;
using System.Runtime.CompilerServices;
using Vantrel.Game.Core;
using Vantrel.Networking.Wire;

namespace Vantrel.Desktop;

/// <summary>
/// JIT-compiles the game's code on a spare core while the first screens load. Otherwise each method is compiled at its first
/// call, and the first attack or opening the inventory stalls a frame for 30 ms or more.
/// </summary>
internal static class Precompiler
{
    private const BindingFlags DECLARED = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static
        | BindingFlags.Public | BindingFlags.NonPublic;

    private static int isStarted;

    public static void Start()
    {
        if (Environment.ProcessorCount > 2 && Interlocked.Exchange(ref isStarted, 1) == 0)
            new Thread(CompileAll) { Name = nameof(Precompiler), IsBackground = true }.Start();
    }

    private static void CompileAll()
    {
        Assembly[] assemblies = [typeof(GameInstance).Assembly, typeof(World).Assembly, typeof(ByteWriter).Assembly];
        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            // Generic code is compiled for the types that it is used with, and delegates have no code.
            if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate)))
                continue;
            foreach (var method in type.GetMethods(DECLARED).Concat<MethodBase>(type.GetConstructors(DECLARED)))
            {
                if (!method.IsAbstract && !method.ContainsGenericParameters && method.GetMethodBody() != null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }
}
