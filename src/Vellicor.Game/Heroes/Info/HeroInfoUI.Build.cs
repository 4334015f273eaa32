using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class HeroInfoUI
{
    const float Left = 10f, Width = HeroCard.Width;

    readonly PriceButton[] reinforceButton = new PriceButton[ReinforceSteps.Length];
    HeroCard card = null!;    // bound by Build
    TabControl tabs = null!;
    KitButton promoteButton = null!, statMaxButton = null!;
    HeroInfoSkillList skillList = null!;
    HeroInfoAbility ability = null!;
    ScrollPanel stripView = null!;
    Grid strip = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroInfoUI));
        HeroInfoUI screen = root.AddComponent<HeroInfoUI>();
        screen.BuildCard(root);
        screen.BuildButtons(root);
        var box = new Rect(Left, 780f, Width, 300f);
        screen.skillList = HeroInfoSkillList.Build(root, box);
        screen.ability = HeroInfoAbility.Build(root, box);
        screen.BuildStrip(root);
        return root;
    }

    void BuildCard(SceneObject root)
    {
        SceneObject place = Kit.Container(root, "hero", new Rect(Left, 580f, 0f, 0f));
        Kit.NineSlice(place, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row");
        card = HeroCard.Build(place);
        for (int i = 0; i < ReinforceSteps.Length; i++)
        {
            int step = i;
            reinforceButton[i] = Kit.PriceButton(place, HeroCard.GetButtonBox(i), "", eAssetType.RebirthPoint, 0, clicked: null);
            HeldRepeat.Add(reinforceButton[i].Button, () => Reinforce(step));
            reinforceButton[i].Button.Caption!.Text = $"{Locale.Text("강화")} +{ReinforceSteps[i]}";
            reinforceButton[i].Button.MarkWhile(() => hero is not null && Array.FindLastIndex(ReinforceSteps, hero.IsReinforcingDue) == step);
        }
        Label[] captions = [.. reinforceButton.Select(button => button.Button.Caption!)];
        Kit.EqualizeSizes(captions);
        // Where the longest needs two lines, all take them.
        if (captions[^1].TextSize.Y > 1.5f * captions[^1].Style.Size)
            Array.ForEach(captions, caption => caption.Text = caption.Text.Replace(" +", "\n+"));
    }

    void BuildButtons(SceneObject root)
    {
        const float y = 716f, height = TabControl.Height, pitch = 122f;
        tabs = Kit.Tabs(root, new Rect(Left, y, 272f, height), "스킬", "능력치");
        tabs.Init(this, 0);
        promoteButton = Add(0, "승급", Kind.HeroPromotion);
        promoteButton.MarkWhile(() => hero is { IsPromotionDue: true });
        KitButton resetButton = Add(1, "초기화", Kind.HeroReset);
        statMaxButton = Add(2, "기본 스텟\r\n최대화", Kind.HeroMaxStat);
        statMaxButton.MarkWhile(() => hero is { IsMaxStatDue: true });
        Kit.EqualizeSizes(promoteButton.Caption!, resetButton.Caption!, statMaxButton.Caption!);
        Kit.SquareButton(root, new Rect(Left + Width - height, y, height, height), "close", OnClick_Close, "button close");

        KitButton Add(int index, string caption, Kind window)
        {
            KitButton button = Kit.Button(root, new Rect(292f + index * pitch, y, pitch - 8f, height), caption, () => OnClick_Open(window));
            button.Caption!.Style = button.Caption.Style with { Size = 17f };
            button.Button.IsClickableWhenDisabled = window != Kind.HeroPromotion;
            return button;
        }
    }

    void BuildStrip(SceneObject root)
    {
        Panel view = Kit.Panel(root, "strip", new Rect(Left, 1082f, Width, HeroInfoItem.Size + 10f));
        view.ClipsContent = true;
        stripView = view.Object.AddComponent<ScrollPanel>();
        stripView.IsHorizontal = true;
        FadingEnd.Build(stripView, Color.FromHex("141824"));
        strip = new SceneObject("heroes", view.Object) { Y = 8f }.AddComponent<Grid>();
        strip.CellPitch = new Vector2(HeroInfoItem.Size + 8f, HeroInfoItem.Size);
    }
}
