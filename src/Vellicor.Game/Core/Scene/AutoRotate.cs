using System.Numerics;

namespace Vellicor.Game;

/// <summary>Rotates its object without end, around one or several axes.</summary>
public sealed class AutoRotate : Component
{
    public float SecondsPerRotation { get; set; } = 0.5f;

    public bool xAxis { get; set; } = true;
    public bool yAxis { get; set; } = true;
    public bool zAxis { get; set; } = true;

    /// <summary>Seconds since the current full rotation has begun.</summary>
    float elapsed;

    protected override void OnFrame()
    {
        elapsed = elapsed < SecondsPerRotation ? elapsed + FrameTime : 0f;
        float angle = elapsed * 360f / SecondsPerRotation;
        Object.LocalRotation = new Vector3(xAxis ? angle : 0f, yAxis ? angle : 0f, zAxis ? angle : 0f);
    }
}
