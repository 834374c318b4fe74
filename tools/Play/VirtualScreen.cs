using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Brelta.Play;

/// <summary>A screen that nobody sees (Xvfb). The real program opens its window there, and its pixels can be looked at.</summary>
sealed class VirtualScreen : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("screen-").FullName;
    readonly Process server;
    readonly FileStream memory;
    readonly long start;
    readonly int stride;

    public VirtualScreen(int width = 1080, int height = 1920)
    {
        // It finds a free number by itself and says which.
        string[] options = ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", folder, "-nolisten", "tcp"];
        server = Process.Start(new ProcessStartInfo("Xvfb", options) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var number = server.StandardOutput.ReadLine();
        if (string.IsNullOrEmpty(number))
            throw new InvalidOperationException($"Xvfb did not start: {server.StandardError.ReadToEnd()}");
        Name = $":{number}";

        // The file is a window dump: a list of big-endian numbers, the palette, the pixels.
        memory = new FileStream(Path.Combine(folder, "Xvfb_screen0"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite, bufferSize: 0);
        var head = new byte[100];
        memory.ReadExactly(head);
        int Number(int index) => BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(index * 4));
        Width = Number(4);
        Height = Number(5);
        stride = Number(12);
        start = Number(0) + Number(19) * 12L;
    }

    /// <summary>As programs find it in DISPLAY.</summary>
    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Moves the mouse or presses a key there, in the words of xdotool.</summary>
    public void Do(params string[] order)
    {
        using var hand = Process.Start(new ProcessStartInfo("xdotool", order) { Environment = { ["DISPLAY"] = Name } })!;
        hand.WaitForExit();
    }

    public uint Pixel(int x, int y)
    {
        Span<byte> pixel = stackalloc byte[4];
        RandomAccess.Read(memory.SafeFileHandle, pixel, start + (long)y * stride + x * 4L);
        return MemoryMarshal.Read<uint>(pixel) & 0xFFFFFF;
    }

    /// <summary>How many different colours are seen: a handful on an empty window, thousands on a screen of the game.</summary>
    public int CountColors() => MemoryMarshal.Cast<byte, uint>(Pixels()).ToArray().Select(pixel => pixel & 0xFFFFFF).Distinct().Count();

    public void Save(string path)
    {
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque), Pixels(), stride);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(path) is { Length: > 0 } parent)
            Directory.CreateDirectory(parent);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    byte[] Pixels()
    {
        var pixels = new byte[stride * Height];
        RandomAccess.Read(memory.SafeFileHandle, pixels, start);
        return pixels;
    }

    public void Dispose()
    {
        memory.Dispose();
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
