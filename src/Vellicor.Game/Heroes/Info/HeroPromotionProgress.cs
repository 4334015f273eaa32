using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows a promotion that has happened already.</summary>
public sealed class HeroPromotionProgress : Component, iShow<UserCharacterInfo, long>, iProgress
{
    const float ProgressTime = 2f, EffectTime = 0.5f;

    GradeChange change = null!;    // bound by Build
    ProgressBar progress = null!;
    KitButton button = null!;

    public bool IsBusy => progress.Object.ActiveSelf;

    [Window(eMessageBoxType.HeroPromotionProgress, Pauses = true)]
    public static SceneObject Build() => Kit.Window<HeroPromotionProgress>("영웅 승급", (window, body) =>
    {
        window.change = GradeChange.Build(body.Object, body.TakeHeight(GradeChange.Height));
        window.progress = Kit.ProgressBar(body.Object, body.TakeHeight(36f));
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm, button => window.button = button);
    }, hasClose: false);

    /// <param name="power">The hero's battle power before.</param>
    public void Show(UserCharacterInfo hero, long power)
    {
        change.Show(hero, hero.GetGrade() - 1);
        StopRoutines();
        StartRoutine(coUpdateProgress(hero, power));
    }

    IEnumerator coUpdateProgress(UserCharacterInfo hero, long power)
    {
        progress.Object.SetActive(true);
        button.IsEnabled = false;
        for (float time = 0f; time < ProgressTime; time += FrameTime)
        {
            progress.Value = time / ProgressTime;
            yield return null;
        }
        progress.Object.SetActive(false);
        button.IsEnabled = true;
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, change.PromotedHero.Icon, EffectTime);
        CelebrationScreen.Show(new Celebration(hero.GetHeroName())
        {
            Hero = hero.unitID, Stars = hero.GetGrade(), Name = Locale.Text("전투력"), From = power, To = hero.GetTotalBattlePower(eUserInfoType.Normal),
        });
    }
}
