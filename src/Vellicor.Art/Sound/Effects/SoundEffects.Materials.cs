namespace Vellicor.Art;

static partial class SoundEffects
{
    // How steel, wood and other materials ring when they are struck. Each tone is given by its frequency ratio, its level and its decay ratio.
    public static readonly SoundMaterial
        Steel = new(MaxDetuning: 0.01f, (1f, 0.7f, 1f), (1.53f, 0.5f, 0.8f), (2.41f, 0.45f, 0.6f), (3.17f, 0.3f, 0.45f), (4.63f, 0.2f, 0.3f)),
        Iron = new(MaxDetuning: 0.01f, (1f, 1f, 1f), (1.34f, 0.6f, 0.8f), (1.98f, 0.6f, 0.6f), (2.57f, 0.4f, 0.4f), (3.91f, 0.25f, 0.25f)),
        Wood = new(MaxDetuning: 0.02f, (1f, 1f, 1f), (2.57f, 0.5f, 0.5f), (4.9f, 0.25f, 0.25f)),
        Bone = new(MaxDetuning: 0.03f, (1f, 1f, 1f), (1.83f, 0.6f, 0.6f), (3.2f, 0.35f, 0.35f)),
        Stone = new(MaxDetuning: 0.04f, (1f, 1f, 1f), (1.47f, 0.7f, 0.6f), (2.21f, 0.5f, 0.5f), (3.6f, 0.3f, 0.3f)),
        Coin = new(MaxDetuning: 0.004f, (1f, 0.8f, 1f), (1.5f, 0.5f, 0.8f), (2.52f, 0.35f, 0.5f), (3.4f, 0.15f, 0.3f));

    /// <summary>Materials that ring in clear notes. They are hardly detuned, so that they stay in tune with the music.</summary>
    public static readonly SoundMaterial
        Ice = new(MaxDetuning: 0.0006f, (1f, 0.8f, 1f), (2f, 0.6f, 0.7f), (4f, 0.35f, 0.4f)),
        Bell = new(MaxDetuning: 0.0004f, (1f, 1f, 1f), (2f, 0.35f, 0.7f), (3f, 0.16f, 0.45f), (5.4f, 0.07f, 0.15f)),
        Chime = new(MaxDetuning: 0.0008f, (1f, 1f, 1f), (2.76f, 0.3f, 0.4f), (5.4f, 0.12f, 0.15f));
}
