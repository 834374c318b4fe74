using System.Text;

namespace Brelta.Engine;

/// <summary>
/// Many pictures in one file, each in Skia's own serialized form, behind a list of their names.
/// The build writes it; the game reads the list at once and a picture when it is first drawn.
/// </summary>
sealed class PictureFile
{
    const int Format = 1;

    readonly Dictionary<string, (int Start, int Length)> entries = [];
    readonly byte[] bytes;

    public PictureFile(string path)
    {
        bytes = File.ReadAllBytes(path);
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        if (reader.ReadInt32() != Format)
            throw new InvalidDataException($"{path} was written by another version of the build.");
        for (var left = reader.ReadInt32(); left > 0; left--)
            entries[reader.ReadString()] = (reader.ReadInt32(), reader.ReadInt32());
    }

    public IEnumerable<string> Names => entries.Keys;

    public ReadOnlyMemory<byte>? Find(string name)
    {
        if (!entries.TryGetValue(name, out var entry))
            return null;
        return bytes.AsMemory(entry.Start, entry.Length);
    }

    public static void Write(string path, IReadOnlyList<(string Name, byte[] Data)> pictures)
    {
        using var list = new MemoryStream();
        using var writer = new BinaryWriter(list, Encoding.UTF8);
        // The places depend on the length of the list, which does not depend on the places: write it twice.
        WriteList(0);
        WriteList((int)list.Length);
        using var file = File.Create(path);
        list.WriteTo(file);
        foreach (var (_, data) in pictures)
            file.Write(data);

        void WriteList(int start)
        {
            list.Position = 0;
            writer.Write(Format);
            writer.Write(pictures.Count);
            foreach (var (name, data) in pictures)
            {
                writer.Write(name);
                writer.Write(start);
                writer.Write(data.Length);
                start += data.Length;
            }

            writer.Flush();
        }
    }
}
