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

    readonly FileQueue files = Host.Current.Own<FileQueue>();
    readonly string keyFile;
    readonly Preferences store;
    AesGcm? cipher;

    /// <summary>A key that is not on the disk yet.</summary>
    byte[]? freshKey;

    public Secrets() : this(Host.Current.DataFolder) { }

    public Secrets(string folder)
    {
        keyFile = Path.Combine(folder, "secrets.key");
        // Without the key, nobody could ever read what is written.
        store = new Preferences(Path.Combine(folder, "secrets.json"), SaveKey);
    }

    /// <summary>The secrets of the running game.</summary>
    public static Secrets Current => Host.Current.Own<Secrets>();

    /// <summary>Reads both files, unless that is done.</summary>
    /// <exception cref="FileHeldException">One of them can't be opened now. What it holds can't be read, and nothing takes its place.</exception>
    public void Read() => Open();

    AesGcm Open()
    {
        if (cipher is not null)
            return cipher;
        store.Read();
        var key = SafeFile.Read(keyFile);
        if (key is not { Length: KeySize })
            key = freshKey = RandomNumberGenerator.GetBytes(KeySize);
        return cipher = new AesGcm(key, TagSize);
    }

    /// <exception cref="FileHeldException">As for <see cref="Read"/>.</exception>
    public string? Get(string name)
    {
        var opened = Open();
        var stored = store.GetText(name);
        if (stored == "")
            return null;
        try
        {
            var all = Convert.FromBase64String(stored).AsSpan();
            var text = new byte[all.Length - NonceSize - TagSize];
            opened.Decrypt(all[..NonceSize], all[(NonceSize + TagSize)..], all.Slice(NonceSize, TagSize), text, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(text);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or OverflowException)
        {
            Log.Warning(nameof(Secrets), $"\"{name}\" can't be read and counts as none.");
            return null;
        }
    }

    /// <exception cref="FileHeldException">As for <see cref="Read"/>.</exception>
    public void Set(string name, string value)
    {
        var text = Encoding.UTF8.GetBytes(value);
        var all = new byte[NonceSize + TagSize + text.Length];
        RandomNumberGenerator.Fill(all.AsSpan(0, NonceSize));
        Open().Encrypt(all.AsSpan(0, NonceSize), text, all.AsSpan(NonceSize + TagSize), all.AsSpan(NonceSize, TagSize), Encoding.UTF8.GetBytes(name));
        store.Set(name, Convert.ToBase64String(all));
        // Ahead of the preferences, in which something may rely on it.
        store.Save();
    }

    public void Delete(string name) => store.Delete(name);

    /// <summary>Ends as <see cref="Preferences.Save"/> does.</summary>
    public Task Save() => store.Save();

    void SaveKey()
    {
        if (freshKey is null)
            return;
        files.Replace(keyFile, freshKey, onlyForOwner: true);
        freshKey = null;
    }

    public void Dispose()
    {
        store.Dispose();
        cipher?.Dispose();
    }
}
