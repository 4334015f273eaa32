using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A component that is told when a fade is complete.</summary>
public interface iFadeInOut
{
    void OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType);
}

/// <summary>Fades the screen or the battlefield out and in while another battle is set up. A dark screen can't be touched.</summary>
public sealed class FadeInOut : Component
{
    /// <summary>After a fade, OnComplete is called with a delay that is as long as the fade itself plus this number of seconds.</summary>
    const float ExtraCompletionDelay = 0.1f;

    Panel touchBlocker = null!;    // assigned by Build
    Sprite screenCover = null!, battlefieldCover = null!;

    eFadeEffectType fadeEffectType;

    /// <summary>Whether the black cover over the whole screen is visible, also while it is partly transparent.</summary>
    public bool IsDark => screenCover.Object.ActiveSelf && screenCover.Color.A > 0f;

    [Template(eGamePrefabType.UI, "FadeInOut")]
    static SceneObject Build()
    {
        var root = new SceneObject("FadeInOut", CanvasLayer.Get(eCanvasLayer.Fade));
        FadeInOut fade = root.AddComponent<FadeInOut>();
        fade.touchBlocker = root.AddComponent<Panel>();
        fade.screenCover = BuildCover(root, "Screen", Canvas.Height);
        fade.battlefieldCover = BuildCover(root, "Mesh", BackgroundView.PictureHeight);
        return root;
    }

    /// <summary>Builds an invisible cover as wide as the canvas. Each fade gives it its colour.</summary>
    static Sprite BuildCover(SceneObject root, string name, float height)
    {
        Sprite cover = new SceneObject(name, root).AddComponent<Sprite>();
        cover.SetPicture(Kit.Atlas, "white");
        cover.Size = new Vector2(Canvas.Width, height);
        cover.Object.SetActive(false);
        return cover;
    }

    /// <summary>Chooses what the next fade covers, and sets the cover's opacity to the fade's first value.</summary>
    public void InitFade(eFadeType fade, eFadeEffectType fadeEffectType)
    {
        this.fadeEffectType = fadeEffectType;
        SetOpacity(fade == eFadeType.FadeIn ? 1f : 0f);
    }

    /// <summary>Makes the cover transparent, so that the picture appears.</summary>
    /// <param name="needToDestroy">Whether this object is destroyed at the end of the fade.</param>
    public void FadeIn(iFadeInOut? caller, bool needToDestroy, float duration) => StartRoutine(coFade(caller, needToDestroy, duration, eFadeType.FadeIn));

    /// <summary>Makes the cover opaque, so that the picture disappears.</summary>
    /// <param name="needToDestroy">Whether this object is destroyed at the end of the fade.</param>
    public void FadeOut(iFadeInOut? caller, bool needToDestroy, float duration) => StartRoutine(coFade(caller, needToDestroy, duration, eFadeType.FadeOut));

    /// <summary>Stops a running fade. The cover keeps its present opacity, and OnComplete isn't called.</summary>
    public void Stop() => StopRoutines();

    public IEnumerator coFade(iFadeInOut? caller, bool needToDestroy, float duration, eFadeType fadeType)
    {
        bool isFadeIn = fadeType == eFadeType.FadeIn;
        touchBlocker.BlocksTouches = !isFadeIn && fadeEffectType == eFadeEffectType.Screen;
        for (float elapsed = FrameTime; elapsed < duration; elapsed += FrameTime)
        {
            float progress = Easings.InOut(elapsed / duration);
            SetOpacity(isFadeIn ? 1f - progress : progress);
            yield return null;
        }
        float finalOpacity = isFadeIn ? 0f : 1f;
        SetOpacity(finalOpacity);
        yield return null;

        float pauseAsLongAsFade = duration;
        yield return Wait.Seconds(pauseAsLongAsFade + ExtraCompletionDelay);
        caller?.OnComplete(fadeType, fadeEffectType);
        if (needToDestroy)
            Object.Destroy();
    }

    void SetOpacity(float opacity)
    {
        Color battlefieldColor = Util.ToColor(39, 39, 39);
        bool coversWholeScreen = fadeEffectType == eFadeEffectType.Screen;
        Sprite usedCover = coversWholeScreen ? screenCover : battlefieldCover;
        Color color = coversWholeScreen ? Color.Black : battlefieldColor;
        usedCover.Color = color.WithOpacity(opacity);
        usedCover.Object.SetActive(true);
    }
}
