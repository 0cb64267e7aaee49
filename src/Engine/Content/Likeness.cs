namespace Vantrel.Engine.Content;

/// <summary>Guesses what a mistyped name was meant to be.</summary>
internal static class Likeness
{
    /// <summary>" (buff?)" for "buf"; nothing when no known name is near.</summary>
    public static string To(string name, IEnumerable<string> known)
    {
        string? best = null;
        int least = Math.Max(1, name.Length / 3) + 1;
        foreach (string candidate in known)
        {
            // Some tools put the skeleton's name before a clip's, as in "Armature|Idle".
            string compared = candidate[(candidate.LastIndexOf('|') + 1)..];
            if (Math.Abs(compared.Length - name.Length) >= least)
                continue;
            int distance = Distance(name.ToLowerInvariant(), compared.ToLowerInvariant());
            if (distance < least)
                (best, least) = (candidate, distance);
        }
        return best == null ? "" : $" ({best}?)";
    }

    /// <summary>Edit distance: insertions, deletions, substitutions and swaps of neighbours.</summary>
    private static int Distance(string a, string b)
    {
        int[,] least = new int[a.Length + 1, b.Length + 1];
        for (int i = 0; i <= a.Length; i++)
        {
            for (int j = 0; j <= b.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    least[i, j] = i + j;
                    continue;
                }
                int replaced = least[i - 1, j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1);
                least[i, j] = Math.Min(replaced, Math.Min(least[i - 1, j], least[i, j - 1]) + 1);
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                    least[i, j] = Math.Min(least[i, j], least[i - 2, j - 2] + 1);
            }
        }
        return least[a.Length, b.Length];
    }
}
