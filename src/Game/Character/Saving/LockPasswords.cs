using System.Security.Cryptography;

namespace Vantrel.Game.Character;

/// <summary>
/// Passwords of doors and chests, which players may use elsewhere too: they are kept as salted hashes only.
/// </summary>
public static class LockPasswords
{
    private const int SALT_SIZE = 16;
    private const int HASH_SIZE = 32;

    /// <summary>About a millisecond per hash: each password attempt blocks the server for that long.</summary>
    private const int ITERATIONS = 5000;

    /// <summary>An empty password gives an empty hash.</summary>
    public static string Hash(string password)
    {
        if (password.Length == 0)
            return "";
        byte[] salt = RandomNumberGenerator.GetBytes(SALT_SIZE);
        return Convert.ToBase64String([.. salt, .. Hash(password, salt)]);
    }

    public static bool Matches(string password, string hash)
    {
        if (password.Length == 0 || hash.Length == 0)
            return password.Length == hash.Length;
        Span<byte> kept = stackalloc byte[SALT_SIZE + HASH_SIZE];
        return Convert.TryFromBase64String(hash, kept, out int size) && size == kept.Length
            && CryptographicOperations.FixedTimeEquals(Hash(password, kept[..SALT_SIZE]), kept[SALT_SIZE..]);
    }

    private static byte[] Hash(string password, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, ITERATIONS, HashAlgorithmName.SHA256, HASH_SIZE);
}
