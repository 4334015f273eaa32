using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The button of a skill below the battlefield. It shows the skill's cooldown. A tap casts the skill, a long press switches automatic casting on or off.
/// </summary>
public sealed class SkillButton : TouchTarget
{
    const float Size = 64f;
    const float IconSize = 50f;
    const float IconInset = (Size - IconSize) / 2f;
    const float AutoBadgeSize = 20f;

    /// <summary>Seconds after which a touch counts as a long press.</summary>
    const float LongPressTime = 0.5f;

    /// <summary>Seconds for which the icon grows and fades when the skill becomes ready.</summary>
    const float FlashTime = 0.5f;

    /// <summary>How much the icon grows when the skill becomes ready, as a ratio of its size.</summary>
    const float FlashGrowth = 0.4f;

    Sprite background = null!, icon = null!;    // assigned by Build

    /// <summary>The dark part that covers the icon while the skill cools down.</summary>
    Sprite cooldownCover = null!;

    /// <summary>A copy of the icon that is seen only when the skill becomes ready.</summary>
    Sprite readyIcon = null!;

    Label secondsLabel = null!;
    SceneObject autoBadge = null!;

    SkillData skill = null!;    // assigned by Init
    Hero hero = null!;

    /// <summary>Whether the hero has learned the skill. If not, the button only shows the icon.</summary>
    bool isLearned;

    /// <summary>Whether the player touches the button, and the touch hasn't become a long press yet.</summary>
    bool isShortTouch;

    /// <summary>Seconds since the touch began.</summary>
    float touchDuration;

    int shownSeconds;

    [Template(eGamePrefabType.UI, nameof(SkillButton))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(SkillButton));
        root.AddComponent<Panel>().Size = new Vector2(Size);
        SkillButton skillButton = root.AddComponent<SkillButton>();

        var wholeBox = new Rect(0f, 0f, Size, Size);
        var iconBox = new Rect(IconInset, IconInset, IconSize, IconSize);
        var cooldownBox = new Rect(3f, 0f, Size - 6f, Size - 4f);
        skillButton.background = Kit.NineSlice(root, wholeBox, "skill");
        skillButton.icon = Kit.Icon(root, iconBox, atlas: null, "");
        skillButton.cooldownCover = Kit.Picture(root, cooldownBox, Kit.Atlas, "cool-down");
        skillButton.cooldownCover.FillDirection = FillDirection.Down;
        skillButton.secondsLabel = Kit.Label(root, wholeBox, "", Theme.Amount with { Size = 26f }, TextAlign.Centre);
        skillButton.BuildReadyIcon();
        skillButton.BuildAutoBadge();
        return root;
    }

    /// <summary>Builds the copy of the icon that grows when the skill becomes ready. Its pivot is the centre, from which it grows.</summary>
    void BuildReadyIcon()
    {
        const float centre = Size / 2f;
        readyIcon = Kit.Icon(Object, new Rect(centre, centre, IconSize, IconSize), atlas: null, "");
        readyIcon.Pivot = new Vector2(0.5f);
    }

    /// <summary>Builds the badge in the upper right corner, a letter A. It is shown if the skill is cast automatically.</summary>
    void BuildAutoBadge()
    {
        autoBadge = Kit.Container(Object, "auto", new Rect(Size - 16f, -5f, AutoBadgeSize, AutoBadgeSize));
        var badgeBox = new Rect(0f, 0f, AutoBadgeSize, AutoBadgeSize);
        Kit.NineSlice(autoBadge, badgeBox, "badge automatic");
        Kit.Label(autoBadge, badgeBox, "A", Theme.Small, TextAlign.Centre);
    }

    /// <summary>Shows a skill. Until <see cref="StopListeningToSkill"/> is called, the icon also flashes whenever the skill has cooled down.</summary>
    /// <param name="isLearned">Whether the hero has learned the skill. If not, the button only shows the icon.</param>
    public void ShowSkill(SkillData skill, Hero hero, bool isLearned)
    {
        this.skill = skill;
        this.hero = hero;
        this.isLearned = isLearned;
        IsTouchable = isLearned;
        ListenToSkill();

        icon.SetPicture(skill.atlas, skill.icon);
        readyIcon.SetPicture(skill.atlas, skill.icon);
        readyIcon.Object.SetActive(false);
        autoBadge.SetActive(false);
        ForgetTouch();
        CoverCompletely();
        if (isLearned)
            UpdateCooldown();
    }

    void ForgetTouch()
    {
        isShortTouch = false;
        touchDuration = 0f;
    }

    void ListenToSkill() => skill.skillReadyEvent += OnSkillReady;

    /// <summary>Called before the button goes back to the pool, because it may show another skill when it is taken from there again.</summary>
    public void StopListeningToSkill() => skill.skillReadyEvent -= OnSkillReady;

    /// <summary>
    /// Called when a battle has begun. If the battle has reset the skill's cooldown, covers the whole icon at once. Otherwise, the button would still show the
    /// previous battle's cooldown for a moment.
    /// </summary>
    public void ShowStartOfBattle()
    {
        bool isCooldownReset = !skill.isReady && skill.elapsedCoolTime <= 0f;
        if (!isCooldownReset)
            return;
        background.SpriteName = "skill";

        // Only covers the icon, without the remaining seconds: computing them would take one of the battle's random numbers, and so change the battle.
        CoverCompletely();
    }

    /// <summary>Shows how much of the skill's cooldown is left, once the hero has learned the skill. Called in each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (isLearned)
            UpdateCooldown();
    }

    public void UpdateCooldown()
    {
        bool isAuto = skill.IsAuto();
        bool isReady = skill.isReady;
        bool isQueued = skill.isQueuedByCaster;
        autoBadge.SetActive(isAuto);
        if (isQueued)
            background.SpriteName = "skill queued";
        else
            background.SpriteName = isReady ? "skill ready" : "skill";

        // The dark cover doesn't hide a skill that is ready and waits for the player's touch, even when the hero is dead.
        bool waitsForTouch = isReady && !isAuto && !isQueued;
        if (isQueued || !waitsForTouch && IsHeroUnableToCast())
            CoverCompletely();
        else
            ShowCooldown(coveredRatio: 1f - skill.GetCoolTimeRatio(), seconds: isReady ? 0 : skill.GetRemainingSeconds());
    }

    /// <summary>Whether the skill can't be cast now, because the hero isn't in this battle, is dead, or fights without this skill.</summary>
    public bool IsHeroUnableToCast()
    {
        Unit? unit = UnitManager.Instance.GetUnitOf(hero);
        return unit is null || unit.IsDead() || skill.caster != unit;
    }

    protected override void OnPress(Vector2 position)
    {
        SoundManager.PlayButtonClick();
        isShortTouch = true;
        touchDuration = 0f;
    }

    /// <summary>Casts the skill after a short touch. After a long press, automatic casting has been switched already, and nothing more happens.</summary>
    protected override void OnRelease(Vector2 position, bool isClick)
    {
        bool wasShortTouch = isShortTouch;
        isShortTouch = false;
        if (!wasShortTouch || !isClick || IsHeroUnableToCast())
            return;
        if (skill.IsAuto())
        {
            Toast.Show("스킬 아이콘을 길게 터치하면 자동 사용 여부를 설정할 수 있습니다.");
            return;
        }

        bool isQueued = skill.isQueuedByCaster;
        if (skill.isReady && !isQueued)
            skill.caster?.QueueSkill(skill);
    }

    protected override void OnFixedStep()
    {
        if (!isShortTouch)
            return;
        if (touchDuration >= LongPressTime)
            SwitchAutoCasting();
        touchDuration += World.DeltaTime;
    }

    protected override void OnDeactivate() => readyIcon.Object.SetActive(false);

    /// <summary>Switches automatic casting of the skill on or off, and tells the player.</summary>
    void SwitchAutoCasting()
    {
        isShortTouch = false;
        bool isAuto = !skill.IsAuto();
        skill.SetAuto(isAuto);
        autoBadge.SetActive(isAuto);
        Toast.Show(isAuto ? "스킬 자동 시전이 활성화되었습니다." : "스킬 자동 시전이 비활성화되었습니다.");
    }

    void OnSkillReady(SkillData skill)
    {
        ShowCooldown(coveredRatio: 0f, seconds: 0);
        if (this.Exists() && Object.IsActive)
            StartRoutine(coFlash());
    }

    /// <summary>Lets a copy of the icon grow and fade, so that the player notices that the skill is ready.</summary>
    IEnumerator coFlash()
    {
        readyIcon.Object.SetActive(true);
        for (float elapsed = 0f; elapsed < FlashTime; elapsed += FrameTime)
        {
            float ratio = elapsed / FlashTime;
            float scale = 1f + Easings.Out(ratio) * FlashGrowth;
            readyIcon.Object.LocalScale = new Vector3(new Vector2(scale), 1f);
            readyIcon.Color = Color.White.WithOpacity(1f - ratio);
            yield return null;
        }
        readyIcon.Object.SetActive(false);
    }

    /// <summary>Covers the whole icon, because the skill can't be cast soon.</summary>
    void CoverCompletely() => ShowCooldown(coveredRatio: 1f, seconds: 0);

    /// <param name="coveredRatio">How much of the icon is covered, 0 to 1.</param>
    /// <param name="seconds">The remaining seconds, which are written on the icon. 0 writes nothing.</param>
    void ShowCooldown(float coveredRatio, int seconds)
    {
        CoverLowerPart(coveredRatio);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        secondsLabel.Text = seconds > 0 ? $" {seconds} " : "";
    }

    /// <summary>
    /// Covers the lower part of the skill's icon, up to the given ratio of its height. The dark cover is shortened for this, and moved down to the icon's lower
    /// edge.
    /// </summary>
    void CoverLowerPart(float ratio)
    {
        const float topMargin = 2f;
        float uncoveredHeight = cooldownCover.Height * (1f - ratio);
        cooldownCover.FillAmount = ratio;
        cooldownCover.Object.Y = topMargin + uncoveredHeight;
    }
}
