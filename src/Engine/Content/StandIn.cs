using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>What is shown in place of a picture that could not be found: hard to overlook, harmless to play with.</summary>
static class StandIn
{
    const float Size = 32;

    public static Picture Make(string name)
    {
        Log.Warning("Content", $"There is no picture \"{name}\".");
        return Draw();
    }

    public static Picture Draw()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, Size, Size));
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xE9, 0x4F, 0xC8) };
        canvas.DrawRoundRect(2, 2, Size - 4, Size - 4, 7, 7, paint);
        paint.Color = SKColors.White;
        paint.StrokeWidth = 3;
        paint.StrokeCap = SKStrokeCap.Round;
        canvas.DrawLine(11, 11, 21, 21, paint);
        canvas.DrawLine(21, 11, 11, 21, paint);
        return new Picture(recorder.EndRecording(), new Vector2(Size));
    }
}
