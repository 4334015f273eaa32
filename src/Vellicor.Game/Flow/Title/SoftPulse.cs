namespace Vellicor.Game;

/// <summary>Lets a graphic fade softly and come back, again and again.</summary>
public sealed class SoftPulse : Component
{
    const float Least = 0.45f;

    readonly Pulse pulse = new(1.2f);

    protected override void OnFrame()
    {
        pulse.Step(FrameTime);
        Object.GetRequiredComponent<Graphic>().Color = Color.White.WithOpacity(1f - (1f - Least) * pulse.Value);
    }
}
