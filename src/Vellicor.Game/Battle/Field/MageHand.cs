using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The effect of the artifact Mage's Hand: a hand that taps at the treasure chest of the stage ladder, and opens the chest or misses it.</summary>
public sealed class MageHand : SingletonComponent<MageHand>
{
    const float Size = 72f;

    /// <summary>Seconds for which the hand waits before it appears, and again before it taps at the chest.</summary>
    const float RestTime = 0.5f;

    const float GrowTime = 0.5f;
    const float TapTime = 0.1f;
    const float OpenTime = 0.8f;
    const float ShakeTime = 1f;

    const string OpenHandPicture = "hand_touch1", TappingHandPicture = "hand_touch2";

    /// <summary>Where the artifact's hand appears if it opens the treasure chest: the offset from the middle of the chest, in canvas units.</summary>
    static readonly Vector2 hitOffset = new(20f, 20f);

    Sprite hand = null!;    // assigned by Build
    Routine? appearance;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MageHand), CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = 4 };
        MageHand mageHand = root.AddComponent<MageHand>();
        mageHand.hand = Kit.Icon(root, new Rect(0f, 0f, Size, Size), Util.GetAtlas(eAtlasType.UIIcon), OpenHandPicture);
        mageHand.hand.Pivot = new Vector2(0.5f);
        mageHand.hand.Object.SetActive(false);
        return root;
    }

    /// <summary>
    /// Called when a treasure chest has appeared on the stage. If the player has the artifact Mage's Hand, a hand soon appears and tries to open the chest.
    /// </summary>
    public void Show()
    {
        Hide();
        if (HitProbability > 0f)
            appearance = StartRoutine(coAppear());
    }

    public void Hide()
    {
        appearance?.Stop();
        hand.Object.SetActive(false);
    }

    /// <summary>The probability that the hand opens the chest. It is 0 without the artifact.</summary>
    static float HitProbability => DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.MagesHand);

    /// <summary>The treasure chest on the stage, or null if there is none or it is open.</summary>
    static StageTreasureBox? ClosedChest
    {
        get
        {
            StageTreasureBox? chest = GameManager.Instance.stageTreasureBox;
            return chest is not null && chest.IsShown() && !chest.IsOpened ? chest : null;
        }
    }

    IEnumerator coAppear()
    {
        yield return Wait.Seconds(RestTime);
        StageTreasureBox? chest = ClosedChest;
        if (chest is null)
            yield break;

        bool isHit = World.Random.Value <= HitProbability;
        Vector2 position = chest.Object.GetCanvasBounds().Centre + (isHit ? hitOffset : GetRandomMissOffset());
        hand.SpriteName = OpenHandPicture;
        hand.Object.LocalPosition = new Vector3(position, 0f);
        hand.Object.SetActive(true);
        for (float elapsed = FrameTime; elapsed < GrowTime; elapsed += FrameTime)
        {
            float scale = Easings.Pop(elapsed / GrowTime);
            hand.Object.LocalScale = new Vector3(scale, scale, 1f);
            yield return null;
        }
        hand.Object.LocalScale = Vector3.One;
        yield return Wait.Seconds(RestTime);

        hand.SpriteName = TappingHandPicture;
        yield return Wait.Seconds(TapTime);
        if (isHit)
        {
            ClosedChest?.Open(hidesHand: false);
            yield return Wait.Seconds(OpenTime);
        }
        else
        {
            yield return coShake(position);
        }
        hand.Object.SetActive(false);
    }

    /// <summary>Shakes the hand up and down after it has missed the treasure chest, less and less.</summary>
    IEnumerator coShake(Vector2 position)
    {
        const float startHeight = 10f;
        const float damping = 5f;
        const float radiansPerSecond = 80f;

        float height = startHeight;
        for (float elapsed = 0f; elapsed < ShakeTime; elapsed += FrameTime)
        {
            height -= height * Math.Min(damping * FrameTime, 1f);
            hand.Object.Y = position.Y + MathF.Cos(radiansPerSecond * elapsed) * height;
            yield return null;
        }
    }

    /// <summary>
    /// Where the artifact's hand appears if it fails to open the treasure chest: a random offset from the middle of the chest, in canvas units.
    /// </summary>
    Vector2 GetRandomMissOffset()
    {
        const int minDistance = 40;
        const int maxDistance = 60;
        float angle = World.VisualRandom.Range(0, 360) * MathF.PI / 180f;
        int distance = World.VisualRandom.Range(minDistance, maxDistance);
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * distance;
    }
}
