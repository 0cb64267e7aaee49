using System.Reflection;

namespace Vantrel.Gallery;

/// <summary>
/// Saves pictures of screens: <c>tests/Gallery/look FOLDER [1920x1080] [GER] [NAME...]</c>. Each test of a
/// <see cref="Page"/> makes one picture or several; the names filter classes and tests.
/// </summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        if (arguments.Length == 0)
        {
            Console.Error.WriteLine("Where shall the pictures go? look FOLDER [1920x1080] [GER] [NAME...]");
            return 1;
        }
        Directory.CreateDirectory(arguments[0]);
        Log.Written += static line => Console.WriteLine($"{line.Kind}: [{line.Tag}] {line.Text}");
        int failed = 0;
        int[]? size = arguments
            .Select(static word => word.Split('x').Select(static part => int.TryParse(part, out int number) ? number : 0))
            .FirstOrDefault(static numbers => numbers.All(static number => number > 0))?.ToArray();
        string? language = arguments.FirstOrDefault(static word => word.Length == 3 && word.All(char.IsAsciiLetterUpper));
        foreach (var test in FindTests([.. arguments[1..].Where(word => word != language && !char.IsDigit(word[0]))]))
        {
            var page = (Page)Activator.CreateInstance(test.DeclaringType!)!;
            page.Album = Path.Combine(arguments[0], test.Name);
            page.Size = size == null ? null : new Vector2(size[0], size[1]);
            page.Language = language;
            try
            {
                foreach (var setUp in FindSetUps(page.GetType()))
                    setUp.Invoke(page, null);
                test.Invoke(page, null);
            }
            catch (TargetInvocationException fault)
            {
                Console.Error.WriteLine($"{test.Name}: {fault.InnerException}");
                failed++;
            }
            finally
            {
                page.Close();
            }
        }
        return failed;
    }

    /// <summary>Base class methods come first, as in the test runner.</summary>
    private static IEnumerable<MethodInfo> FindSetUps(Type? type) =>
        type == null
            ? []
            : FindSetUps(type.BaseType)
                .Concat(type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
                .Where(static method => method.IsDefined(typeof(SetUpAttribute))));

    private static IEnumerable<MethodInfo> FindTests(string[] names) =>
        from type in typeof(Program).Assembly.GetTypes()
        where type.IsAssignableTo(typeof(Page)) && !type.IsAbstract
        from test in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
        where test.IsDefined(typeof(TestAttribute))
            && (names.Length == 0
                || names.Any(name => $"{type.Name}.{test.Name}".Contains(name, StringComparison.OrdinalIgnoreCase)))
        select test;
}
