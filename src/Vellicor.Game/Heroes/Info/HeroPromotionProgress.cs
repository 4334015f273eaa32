using System.Collections;

namespace Vellicor.Game;

/// <summary>The window that fills a progress bar and then celebrates a promotion. The hero already has the new grade when it opens.</summary>
public sealed class HeroPromotionProgress : Component, iShow<Hero, long>, iProgress
{
    /// <summary>Seconds until the progress bar is full.</summary>
    const float ProgressTime = 2f;

    /// <summary>Seconds for which the effect of the promotion is shown.</summary>
    const float EffectTime = 0.5f;

    GradeChange change = null!;    // assigned by Build
    ProgressBar progress = null!;
    KitButton okButton = null!;

    public bool IsBusy => progress.Object.ActiveSelf;

    [Window(eWindowType.HeroPromotionProgress, Pauses = true)]
    public static SceneObject Build() => Kit.Window<HeroPromotionProgress>("영웅 승급", (window, body) =>
    {
        window.change = GradeChange.Build(body.Object, body.ReserveBox(GradeChange.Height));
        window.progress = Kit.ProgressBar(body.Object, body.ReserveBox(36f));
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm, button => window.okButton = button);
    }, hasClose: false);

    /// <param name="previousPower">The hero's battle power before the promotion.</param>
    public void Show(Hero hero, long previousPower)
    {
        change.Show(hero, hero.GetGrade() - 1);
        StopRoutines();
        StartRoutine(coUpdateProgress(hero, previousPower));
    }

    IEnumerator coUpdateProgress(Hero hero, long previousPower)
    {
        progress.Object.SetActive(true);
        okButton.IsEnabled = false;
        for (float time = 0f; time < ProgressTime; time += FrameTime)
        {
            progress.Value = time / ProgressTime;
            yield return null;
        }
        progress.Object.SetActive(false);
        okButton.IsEnabled = true;

        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, change.PromotedHero.Icon, EffectTime);
        CelebrationScreen.Show(new Celebration(hero.GetHeroName())
        {
            Hero = hero.unitID,
            Stars = hero.GetGrade(),
            ValueName = Locale.Text("전투력"),
            OldValue = previousPower,
            NewValue = hero.GetTotalBattlePower(eUserInfoType.Normal),
        });
    }
}
