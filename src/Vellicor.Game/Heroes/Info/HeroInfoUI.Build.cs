using System.Numerics;

namespace Vellicor.Game;

public sealed partial class HeroInfoUI
{
    const float Left = 10f;
    const float Width = HeroCard.Width;

    readonly PriceButton[] reinforceButtons = new PriceButton[ReinforceSteps.Length];

    /// <summary>The labels below the reinforce buttons, which say how much stronger the hero would become.</summary>
    readonly Label[] gainLabels = new Label[ReinforceSteps.Length];

    HeroCard heroCard = null!;    // assigned by Build
    TabControl tabs = null!;
    KitButton promoteButton = null!, maxStatsButton = null!;
    HeroInfoSkillList skillList = null!;
    HeroStatTable statTable = null!;

    /// <summary>The strip with the portraits of all owned heroes.</summary>
    Grid portraitStrip = null!;

    /// <summary>The area in which a part of the strip is visible. The player scrolls it sideways.</summary>
    ScrollPanel portraitScroll = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroInfoUI));
        HeroInfoUI screen = root.AddComponent<HeroInfoUI>();
        screen.BuildCardWithReinforceButtons(root);
        screen.BuildButtons(root);
        var tabBox = new Rect(Left, 780f, Width, 300f);
        screen.skillList = HeroInfoSkillList.Build(root, tabBox);
        screen.statTable = HeroStatTable.Build(root, tabBox);
        screen.BuildStrip(root);
        return root;
    }

    /// <summary>Builds the row at the top: the hero's card, and the buttons that reinforce the hero.</summary>
    void BuildCardWithReinforceButtons(SceneObject root)
    {
        SceneObject row = Kit.Container(root, "hero", new Rect(Left, 580f, 0f, 0f));
        Kit.NineSlice(row, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row");
        heroCard = HeroCard.Build(row);
        for (int i = 0; i < ReinforceSteps.Length; i++)
        {
            reinforceButtons[i] = BuildReinforceButton(row, i);
            gainLabels[i] = BuildGainLabel(row, HeroCard.GetButtonBox(i));
        }

        Label[] captions = [.. reinforceButtons.Select(button => button.KitButton.Caption!)];
        Kit.EqualizeSizes(captions);

        // The captions differ only in the number of levels. If the one with the largest number needs two lines, as in some languages, all captions get two, so
        // that they look alike.
        Label captionWithLargestNumber = captions[^1];
        if (HasTwoLines(captionWithLargestNumber))
            PutLevelsOnSecondLine(captions);
    }

    static Label BuildGainLabel(SceneObject row, Rect buttonBox)
    {
        const float height = 22f;
        return Kit.Label(row, buttonBox with { Y = buttonBox.Bottom, Height = height }, "", Theme.Hint with { Color = Theme.Bonus, Size = 17f }, TextAlign.Centre);
    }

    static bool HasTwoLines(Label label)
    {
        float lineHeight = label.Style.Size;
        return label.TextSize.Y > 1.5f * lineHeight;
    }

    /// <summary>Breaks captions such as "Reinforce +10" before the number.</summary>
    static void PutLevelsOnSecondLine(Label[] captions)
    {
        foreach (Label caption in captions)
            caption.Text = caption.Text.Replace(" +", "\n+");
    }

    PriceButton BuildReinforceButton(SceneObject row, int stepIndex)
    {
        PriceButton button = Kit.PriceButton(row, HeroCard.GetButtonBox(stepIndex), "", eAssetType.RebirthPoint, price: 0, onClicked: null);
        HeldRepeat.AddPurchase(button, () => TryReinforce(stepIndex));
        button.KitButton.Caption!.Text = $"{Locale.Text("강화")} +{ReinforceSteps[stepIndex]}";

        button.KitButton.MarkWhile(() => IsLargestDueStep(stepIndex));
        return button;
    }

    /// <summary>
    /// Whether a button that reinforces the hero gets a mark (a red dot). If the player should buy 10 levels, only the button for 10 levels has the mark, and
    /// not the one for a single level.
    /// </summary>
    bool IsLargestDueStep(int stepIndex)
    {
        if (hero is null)
            return false;
        int largestDueStep = Array.FindLastIndex(ReinforceSteps, hero.IsReinforcingDue);
        return stepIndex == largestDueStep;
    }

    /// <summary>Builds the tabs for skills and stats, and the buttons that open the windows for this hero.</summary>
    void BuildButtons(SceneObject root)
    {
        const float top = 716f, height = TabControl.Height;

        tabs = Kit.Tabs(root, new Rect(Left, top, 272f, height), "스킬", "능력치");
        tabs.Init(this, tabControlIndex: 0);
        promoteButton = AddWindowButton(root, 0, top, "승급", eWindowType.HeroPromotion);
        promoteButton.MarkWhile(() => hero?.IsPromotionDue == true);
        KitButton resetButton = AddWindowButton(root, 1, top, "초기화", eWindowType.HeroReset);
        maxStatsButton = AddWindowButton(root, 2, top, "기본 스텟\r\n최대화", eWindowType.HeroMaxStat);
        maxStatsButton.MarkWhile(() => hero?.IsMaxStatDue == true);
        Kit.EqualizeSizes(promoteButton.Caption!, resetButton.Caption!, maxStatsButton.Caption!);
        Kit.SquareButton(root, new Rect(Left + Width - height, top, height, height), "close", OnClick_Close, "button close");
    }

    /// <param name="index">The button's position beside the tabs, from 0 on the left.</param>
    KitButton AddWindowButton(SceneObject root, int index, float top, string caption, eWindowType window)
    {
        const float firstLeft = 292f, pitch = 122f, width = pitch - 8f;

        var box = new Rect(firstLeft + index * pitch, top, width, TabControl.Height);
        KitButton button = Kit.Button(root, box, caption, () => OnClick_OpenWindow(window));
        button.Caption!.Style = button.Caption.Style with { Size = 17f };
        return button;
    }

    void BuildStrip(SceneObject root)
    {
        const float top = 1082f, upperMargin = 8f, lowerMargin = 2f, gap = 8f;
        var stripBox = new Rect(Left, top, Width, upperMargin + HeroStripPortrait.Size + lowerMargin);
        Panel view = Kit.Panel(root, "strip", stripBox);
        view.ClipsContent = true;
        portraitScroll = view.Object.AddComponent<ScrollPanel>();
        portraitScroll.IsHorizontal = true;
        FadingEnd.Build(portraitScroll, background: Color.FromHex("141824"));
        portraitStrip = new SceneObject("heroes", view.Object) { Y = upperMargin }.AddComponent<Grid>();
        portraitStrip.CellPitch = new Vector2(HeroStripPortrait.Size + gap, HeroStripPortrait.Size);
    }
}
