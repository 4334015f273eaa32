using System.Numerics;

namespace Vellicor.Game;

/// <summary>Rotates its object continuously.</summary>
public sealed class AutoRotate : Component
{
    /// <summary>Seconds for a full rotation. Despite the name, a larger value is slower.</summary>
    public float speed { get; set; } = 0.5f;

    public bool xAxis { get; set; } = true;
    public bool yAxis { get; set; } = true;
    public bool zAxis { get; set; } = true;

    float sumTime;

    protected override void OnFrame()
    {
        sumTime = sumTime < speed ? sumTime + FrameTime : 0f;
        float angle = sumTime * 360f / speed;
        Object.LocalRotation = new Vector3(xAxis ? angle : 0f, yAxis ? angle : 0f, zAxis ? angle : 0f);
    }
}
