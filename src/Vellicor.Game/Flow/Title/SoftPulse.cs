namespace Vellicor.Game;

/// <summary>Makes a graphic fade out partly and in again, continuously.</summary>
public sealed class SoftPulse : Component
{
    const float MinOpacity = 0.45f;

    readonly Pulse pulse = new(1.2f);

    protected override void OnFrame()
    {
        pulse.Step(FrameTime);
        Object.GetRequiredComponent<Graphic>().Color = Color.White.WithOpacity(1f - (1f - MinOpacity) * pulse.Value);
    }
}
