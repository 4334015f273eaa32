using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// One skill of the chosen hero: shows how far it has cooled down, casts it at a tap, and switches automatic casting at a long press.
/// </summary>
public sealed class HeroSkillItem : TouchTarget
{
    const float Size = 64f, IconSize = 50f, IconAt = (Size - IconSize) / 2f, LongPressTime = 0.5f, FlashTime = 0.5f, FlashGrowth = 0.4f;

    Sprite plate = null!, icon = null!, progress = null!, readyIcon = null!;    // bound by Build
    Label remainTime = null!;
    SceneObject auto = null!;
    SkillData skill = null!;
    UserCharacterInfo hero = null!;
    bool isHaveSkill, startPress;
    float sumTime;
    int shownTime;

    [Template(eGamePrefabType.UI, nameof(HeroSkillItem))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroSkillItem));
        root.AddComponent<Panel>().Size = new Vector2(Size);
        HeroSkillItem item = root.AddComponent<HeroSkillItem>();
        item.plate = Kit.NineSlice(root, new Rect(0f, 0f, Size, Size), "skill");
        item.icon = Kit.Icon(root, new Rect(IconAt, IconAt, IconSize, IconSize), atlas: null, "");
        item.progress = Kit.Picture(root, new Rect(3f, 0f, Size - 6f, Size - 4f), Kit.Atlas, "cool-down");
        item.progress.FillDirection = FillDirection.Down;
        item.remainTime = Kit.Label(root, new Rect(0f, 0f, Size, Size), "", Theme.Amount with { Size = 26f }, TextAlign.Centre);
        item.readyIcon = Kit.Icon(root, new Rect(Size / 2f, Size / 2f, IconSize, IconSize), atlas: null, "");
        item.readyIcon.Pivot = new Vector2(0.5f);
        item.auto = Kit.Container(root, "auto", new Rect(Size - 16f, -5f, 20f, 20f));
        Kit.NineSlice(item.auto, new Rect(0f, 0f, 20f, 20f), "badge automatic");
        Kit.Label(item.auto, new Rect(0f, 0f, 20f, 20f), "A", Theme.Small, TextAlign.Centre);
        return root;
    }

    /// <param name="isHaveSkill">A skill that the hero hasn't learned only shows its icon.</param>
    public void Init(SkillData skill, UserCharacterInfo hero, bool isHaveSkill)
    {
        (this.skill, this.hero, this.isHaveSkill, IsTouchable) = (skill, hero, isHaveSkill, isHaveSkill);
        skill.skillReadyEvent += Skill_skillReadyEvent;
        icon.SetPicture(skill.GetAtlas(), skill.GetIcon());
        readyIcon.SetPicture(skill.GetAtlas(), skill.GetIcon());
        readyIcon.Object.SetActive(false);
        auto.SetActive(false);
        (startPress, sumTime) = (false, 0f);
        SetFill(1f, seconds: 0);
        if (isHaveSkill)
            UpdateProgress();
    }

    /// <summary>The panel discards the button.</summary>
    public void ReleaseEvent() => skill.skillReadyEvent -= Skill_skillReadyEvent;

    /// <summary>
    /// A new fight has put the skill back, and the button would tell of the last one until the first step. It names no seconds yet: to ask for
    /// them draws from the battle's luck.
    /// </summary>
    public void ShowStartOfBattle()
    {
        if (skill.IsReady() || skill.sumTime > 0f)
            return;
        plate.SpriteName = "skill";
        SetFill(1f, seconds: 0);
    }

    /// <summary>On each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (isHaveSkill)
            UpdateProgress();
    }

    public void UpdateProgress()
    {
        auto.SetActive(skill.IsAuto());
        bool isQueued = skill.GetQueueingSkillToUse();
        plate.SpriteName = isQueued ? "skill queued" : skill.IsReady() ? "skill ready" : "skill";
        if (isQueued || IsHeroNullOrDead() && (!skill.IsReady() || skill.IsAuto()))
            SetFill(1f, seconds: 0);
        else
            SetFill(1f - skill.GetCoolTimeRatio(), skill.IsReady() ? 0 : skill.GetRemainTime());
    }

    /// <summary>Nobody can cast it now: the hero isn't there, has fallen, or had to leave this skill at home.</summary>
    public bool IsHeroNullOrDead() => UnitManager.Instance.GetHero(hero) is not { } unit || unit.IsDead() || skill.GetCaster() != unit;

    protected override void OnPress(Vector2 position)
    {
        SoundManager.PlayButtonClick();
        (startPress, sumTime) = (true, 0f);
    }

    /// <summary>After a long press there is nothing left to do.</summary>
    protected override void OnRelease(Vector2 position, bool isClick)
    {
        bool isTap = startPress && isClick;
        startPress = false;
        if (!isTap || IsHeroNullOrDead())
            return;
        if (skill.IsAuto())
            ShowMessage("스킬 아이콘을 길게 터치하면 자동 사용 유무를 설정할 수 있습니다.");
        else if (skill.IsReady() && !skill.GetQueueingSkillToUse())
            skill.GetCaster()?.CastSkill(skill);
    }

    protected override void OnFixedStep()
    {
        if (!startPress)
            return;
        if (sumTime >= LongPressTime)
            LongPress();
        sumTime += World.DeltaTime;
    }

    protected override void OnDeactivate() => readyIcon.Object.SetActive(false);

    void LongPress()
    {
        startPress = false;
        bool isAuto = !skill.IsAuto();
        skill.SetAuto(isAuto);
        auto.SetActive(isAuto);
        ShowMessage(isAuto ? "스킬 자동 시전이 활성화 되었습니다." : "스킬 자동 시전이 비활성화 되었습니다.");
    }

    void Skill_skillReadyEvent(SkillData skill)
    {
        SetFill(0f, seconds: 0);
        if (this.Exists() && Object.IsActive)
            StartRoutine(coFlash());
    }

    IEnumerator coFlash()
    {
        readyIcon.Object.SetActive(true);
        for (float time = 0f; time < FlashTime; time += FrameTime)
        {
            float share = time / FlashTime;
            readyIcon.Object.LocalScale = new Vector3(new Vector2(1f + Easings.Out(share) * FlashGrowth), 1f);
            readyIcon.Color = Color.White.WithOpacity(1f - share);
            yield return null;
        }
        readyIcon.Object.SetActive(false);
    }

    /// <summary>The dark part covers the icon from below; its upper edge is a line of light.</summary>
    void SetFill(float share, int seconds)
    {
        progress.FillAmount = share;
        progress.Object.Y = 2f + progress.Height * (1f - share);
        if (seconds == shownTime)
            return;
        shownTime = seconds;
        remainTime.Text = seconds > 0 ? $" {seconds} " : "";
    }

    static void ShowMessage(string source) => Toast.Show(source);
}
