using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>With its artifact, a hand taps at the treasure chest of the ladder. It opens the chest, or misses it.</summary>
public sealed class MageHand : SingletonMono<MageHand>
{
    const float Size = 72f, RestTime = 0.5f, GrowTime = 0.5f, TapTime = 0.1f, OpenTime = 0.8f, ShakeTime = 1f, ShakeWidth = 10f;

    /// <summary>On a hit the finger points at the middle of the chest.</summary>
    static readonly Vector2 besideChest = new(20f, 20f);

    Sprite hand = null!;    // bound by Build
    Routine? appearance;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MageHand), CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = 4 };
        MageHand mage = root.AddComponent<MageHand>();
        mage.hand = Kit.Icon(root, new Rect(0f, 0f, Size, Size), Util.GetAtlas(eAtlasType.UIIcon), "hand_touch1");
        mage.hand.Pivot = new Vector2(0.5f);
        mage.hand.Object.SetActive(false);
        return root;
    }

    /// <summary>The chest has shown up.</summary>
    public void Show()
    {
        SetHide();
        if (Skill > 0f)
            appearance = StartRoutine(coAppear());
    }

    public void SetHide()
    {
        appearance?.Stop();
        hand.Object.SetActive(false);
    }

    /// <summary>How often it hits; 0 without the artifact.</summary>
    static float Skill => DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.MagesHand);

    /// <summary>None once the chest is gone or open.</summary>
    static StageTreasureBox? ClosedChest => GameManager.Instance.stageTreasureBox is { } chest && chest.IsShow() && !chest.IsOpened ? chest : null;

    IEnumerator coAppear()
    {
        yield return Wait.Seconds(RestTime);
        if (ClosedChest is not { } chest)
            yield break;
        bool hits = World.Random.Value <= Skill;
        Vector2 place = chest.Object.GetCanvasBounds().Centre + (hits ? besideChest : Beside());
        hand.SpriteName = "hand_touch1";
        hand.Object.LocalPosition = new Vector3(place, 0f);
        hand.Object.SetActive(true);
        for (float time = FrameTime; time < GrowTime; time += FrameTime)
        {
            hand.Object.LocalScale = new Vector3(new Vector2(Easings.Pop(time / GrowTime)), 1f);
            yield return null;
        }
        hand.Object.LocalScale = Vector3.One;
        yield return Wait.Seconds(RestTime);
        hand.SpriteName = "hand_touch2";
        yield return Wait.Seconds(TapTime);
        if (hits)
        {
            ClosedChest?.DoOpen(needToHideHand: false);
            yield return Wait.Seconds(OpenTime);
        }
        else
        {
            yield return coShake(place);
        }
        hand.Object.SetActive(false);
    }

    IEnumerator coShake(Vector2 place)
    {
        float width = ShakeWidth;
        for (float time = 0f; time < ShakeTime; time += FrameTime)
        {
            width -= width * Math.Min(5f * FrameTime, 1f);
            hand.Object.Y = place.Y + MathF.Cos(80f * time) * width;
            yield return null;
        }
    }

    Vector2 Beside()
    {
        (float sin, float cos) = MathF.SinCos(World.VisualRandom.Range(0, 360) * MathF.PI / 180f);
        return new Vector2(cos, sin) * World.VisualRandom.Range(40, 60);
    }
}
