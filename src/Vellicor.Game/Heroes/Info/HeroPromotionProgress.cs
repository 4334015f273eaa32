using System.Collections;

namespace Vellicor.Game;

/// <summary>The window that fills a progress bar and then celebrates a promotion. The hero already has the new grade when it opens.</summary>
public sealed class HeroPromotionProgress : Component, iShow<Hero, long>, iProgress
{
    /// <summary>Seconds until the progress bar is full.</summary>
    const float ProgressTime = 2f;

    GradeChange gradeChange = null!;    // assigned by Build
    ProgressBar progressBar = null!;
    KitButton okButton = null!;

    public bool IsBusy => progressBar.Object.ActiveSelf;

    [Window(eWindowType.HeroPromotionProgress, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<HeroPromotionProgress>("영웅 승급", (window, body) =>
    {
        window.gradeChange = GradeChange.Build(body.Object, body.ReserveBox(GradeChange.Height));
        window.progressBar = Kit.ProgressBar(body.Object, body.ReserveBox(36f));
        window.okButton = body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    }, hasClose: false);

    /// <param name="previousPower">The hero's battle power before the promotion.</param>
    public void Show(Hero hero, long previousPower)
    {
        gradeChange.Show(hero, hero.GetGrade() - 1);
        StopRoutines();
        StartRoutine(coCelebratePromotion(hero, previousPower));
    }

    IEnumerator coCelebratePromotion(Hero hero, long previousPower)
    {
        progressBar.Object.SetActive(true);
        okButton.IsEnabled = false;
        for (float elapsed = 0f; elapsed < ProgressTime; elapsed += FrameTime)
        {
            progressBar.Value = elapsed / ProgressTime;
            yield return null;
        }
        progressBar.Object.SetActive(false);
        okButton.IsEnabled = true;

        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, gradeChange.PortraitAfter.Icon);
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
