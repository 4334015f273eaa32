using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

public enum eFadeType
{
    /// <summary>The screen clears.</summary>
    FadeIn = 0,
    /// <summary>The screen darkens.</summary>
    FadeOut = 1,
}

public enum eFadeEffectType
{
    /// <summary>Black over the whole screen.</summary>
    Screen = 0,
    /// <summary>Grey over the battlefield alone.</summary>
    Mesh = 1,
}

/// <summary>Hears of the end of a fade.</summary>
public interface iFadeInOut
{
    void OnComplete(eFadeType fadeType, eFadeEffectType fadeEffectType);
}

/// <summary>Covers the screen while another battle is set up behind it. Until it clears, nothing below can be touched.</summary>
public sealed class FadeInOut : Component
{
    /// <summary>How long the last colour stays beyond the fade's own length, before the caller hears of the end.</summary>
    const float Rest = 0.1f;

    Panel cover = null!;    // bound by Build
    Sprite screen = null!, screenMesh = null!;
    eFadeEffectType fadeEffectType;

    /// <summary>The whole screen is black, or on its way there or back.</summary>
    public bool IsDark => screen.Object.ActiveSelf && screen.Color.A > 0f;

    [Template(eGamePrefabType.UI, "FadeInOut")]
    static SceneObject Build()
    {
        var root = new SceneObject("FadeInOut", CanvasLayer.Get(eCanvasLayer.Fade));
        FadeInOut fade = root.AddComponent<FadeInOut>();
        fade.cover = root.AddComponent<Panel>();
        fade.screen = Surface("Screen", Canvas.Height);
        fade.screenMesh = Surface("Mesh", BackgroundView.PictureHeight);
        return root;

        Sprite Surface(string name, float height)
        {
            Sprite surface = new SceneObject(name, root).AddComponent<Sprite>();
            surface.SetPicture(Kit.Atlas, "white");
            surface.Size = new Vector2(Canvas.Width, height);
            surface.Object.SetActive(false);
            return surface;
        }
    }

    /// <summary>Chooses the surface and gives it the first colour of the fade.</summary>
    public void InitFade(eFadeType fade, eFadeEffectType fadeEffectType)
    {
        this.fadeEffectType = fadeEffectType;
        SetOpacity(fade == eFadeType.FadeIn ? 1f : 0f);
    }

    public void DoFadeIn(iFadeInOut? caller, bool needToDestroy, float duration) => StartRoutine(coFade(caller, needToDestroy, duration, eFadeType.FadeIn));
    public void DoFadeOut(iFadeInOut? caller, bool needToDestroy, float duration) => StartRoutine(coFade(caller, needToDestroy, duration, eFadeType.FadeOut));

    /// <summary>Ends a running fade where it is; its caller hears nothing.</summary>
    public void Stop() => StopRoutines();

    public IEnumerator coFade(iFadeInOut? caller, bool needToDestroy, float duration, eFadeType fadeType)
    {
        bool clears = fadeType == eFadeType.FadeIn;
        cover.BlocksTouches = !clears && fadeEffectType == eFadeEffectType.Screen;
        for (float elapsed = FrameTime; elapsed < duration; elapsed += FrameTime)
        {
            float share = Easings.InOut(elapsed / duration);
            SetOpacity(clears ? 1f - share : share);
            yield return null;
        }
        SetOpacity(clears ? 0f : 1f);
        yield return null;
        yield return Wait.Seconds(duration + Rest);
        caller?.OnComplete(fadeType, fadeEffectType);
        if (needToDestroy)
            Object.Destroy();
    }

    void SetOpacity(float strength)
    {
        Sprite surface = fadeEffectType == eFadeEffectType.Screen ? screen : screenMesh;
        surface.Color = (fadeEffectType == eFadeEffectType.Screen ? Color.Black : Util.ToColor(39, 39, 39)).WithOpacity(strength);
        surface.Object.SetActive(true);
    }
}
