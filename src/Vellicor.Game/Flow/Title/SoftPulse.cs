namespace Vellicor.Game;

/// <summary>Makes a graphic more and less transparent again and again, to catch the player's eye.</summary>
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
