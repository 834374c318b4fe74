using System.Security.Cryptography;
using System.Text;

namespace Brelta.Engine;

/// <summary>
/// Texts that nobody else should read, such as a session or a password. They are encrypted in a file of their own, with a
/// key that lies in another one that only the player's account may open. A text that was changed, moved to another name
/// or written with another key counts as none.
/// </summary>
public sealed class Secrets : IDisposable
{
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    readonly Preferences store;
    readonly AesGcm cipher;

    public Secrets() : this(Host.Current.DataFolder) { }

    public Secrets(string folder)
    {
        store = new Preferences(Path.Combine(folder, "secrets.json"));
        cipher = new AesGcm(KeyIn(folder), TagSize);
    }

    /// <summary>The secrets of the running game.</summary>
    public static Secrets Current => Host.Current.Own<Secrets>();

    public string? Get(string name)
    {
        var stored = store.GetText(name);
        if (stored == "")
            return null;
        try
        {
            var all = Convert.FromBase64String(stored).AsSpan();
            var text = new byte[all.Length - NonceSize - TagSize];
            cipher.Decrypt(all[..NonceSize], all[(NonceSize + TagSize)..], all.Slice(NonceSize, TagSize), text, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(text);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or OverflowException)
        {
            Log.Warning(nameof(Secrets), $"\"{name}\" can't be read and counts as none.");
            return null;
        }
    }

    public void Set(string name, string value)
    {
        var text = Encoding.UTF8.GetBytes(value);
        var all = new byte[NonceSize + TagSize + text.Length];
        RandomNumberGenerator.Fill(all.AsSpan(0, NonceSize));
        cipher.Encrypt(all.AsSpan(0, NonceSize), text, all.AsSpan(NonceSize + TagSize), all.AsSpan(NonceSize, TagSize), Encoding.UTF8.GetBytes(name));
        store.Set(name, Convert.ToBase64String(all));
    }

    public void Delete(string name) => store.Delete(name);

    static byte[] KeyIn(string folder)
    {
        var file = Path.Combine(folder, "secrets.key");
        var key = RandomNumberGenerator.GetBytes(KeySize);
        try
        {
            if (File.Exists(file) && File.ReadAllBytes(file) is { Length: KeySize } known)
                return known;
            Directory.CreateDirectory(folder);
            File.Delete(file);
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            // On Windows, the folder of an account is closed to the others anyway.
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using var stream = new FileStream(file, options);
            stream.Write(key);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(nameof(Secrets), $"Secrets last only until the game ends: {error.Message}");
        }

        return key;
    }

    public void Dispose()
    {
        store.Dispose();
        cipher.Dispose();
    }
}
