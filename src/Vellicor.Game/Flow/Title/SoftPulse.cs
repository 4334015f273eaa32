namespace Vellicor.Game;

/// <summary>Lets a graphic fade softly and come back, again and again.</summary>
public sealed class SoftPulse : Component
{
    const float Time = 2.4f, Least = 0.45f;

    float sumTime;

    protected override void OnFrame()
    {
        sumTime = (sumTime + FrameTime) % Time;
        float strength = Curves.InOut(MathF.Abs(1f - 2f * sumTime / Time));
        Object.Need<Graphic>().Color = Color.White.Fade(Least + (1f - Least) * strength);
    }
}
