using System.Numerics;

namespace Vellicor.Game;

public sealed partial class AllHeroList
{
    const int Columns = 2;
    const float RowPitch = AllHeroItem.Height + 6f;
    const float PortraitSize = 116f, SkillSize = 60f, ArmorSize = 26f;

    static readonly string[] armorIcons = ["icon_item_armor_cloth", "icon_item_armor_leather", "icon_item_armor_chain", "icon_item_armor_plate"];

    readonly Sprite[] heroArmorIcon = new Sprite[armorIcons.Length];
    readonly SkillItem[] skillIcon = new SkillItem[5];
    HeroIcon icon = null!;    // bound by Build
    Label heroName = null!, heroWeapon = null!, heroArmor = null!;
    Sprite heroWeaponIcon = null!;
    PriceButton purchase = null!;
    StatGraph statGraph = null!;
    ListPanel list = null!;

    [Window(eMessageBoxType.AllHeroList, HidesTicker = true)]
    public static SceneObject Build() => Kit.Window<AllHeroList>("영웅 도감", (window, body) =>
    {
        window.BuildHero(body.Object, body.TakeHeight(PortraitSize));
        window.BuildSkills(body.Object, body.TakeHeight(SkillSize));
        window.statGraph = StatGraph.Build(body.Object, body.TakeHeight(StatGraph.Height));
        window.BuildTabs(body.Object, body.TakeHeight(HeroJobButtonItem.Size));
        window.list = Kit.List(body.Object, body.TakeHeight(430f), new Vector2(AllHeroItem.Width + 6f, RowPitch), Columns);
        body.TitleButton("team", window.OnClick_Compare);
    }, WindowSize.Tall);

    void BuildHero(SceneObject content, Rect box)
    {
        const float buttonWidth = 132f, x = PortraitSize + 16f;
        SceneObject place = Kit.Container(content, "detail", box);
        icon = Kit.Hero(place, 0f, 0f, PortraitSize);
        float width = box.Width - x - buttonWidth - 12f;
        heroName = Kit.Label(place, new Rect(x, 2f, width, 32f), "", Theme.RowTitle);
        heroWeaponIcon = Kit.Icon(place, new Rect(x, 44f, ArmorSize, ArmorSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        heroWeaponIcon.AddTooltip(() => Util.GetWeaponString(selectedHero!.GetJob()));
        heroWeapon = Kit.Label(place, new Rect(x + ArmorSize + 8f, 42f, width - ArmorSize - 8f, 30f), "", Theme.Value with { Size = 18f });
        for (int i = 0; i < armorIcons.Length; i++)
        {
            var type = (eArmorType)(i + 1);
            heroArmorIcon[i] = Kit.Icon(place, new Rect(x + i * (ArmorSize + 4f), 82f, ArmorSize, ArmorSize), Util.GetAtlas(eAtlasType.UIIcon), armorIcons[i]);
            heroArmorIcon[i].AddTooltip(() => Util.GetArmorTypeString(type));
        }
        heroArmor = Kit.Label(place, new Rect(0f, 80f, box.Width - x - armorIcons.Length * (ArmorSize + 4f) - 4f, 30f), "", Theme.Value with { Size = 18f });
        purchase = Kit.PriceButton(place, new Rect(box.Width - buttonWidth, 0f, buttonWidth, 74f), "구입", eAssetType.Jewel, 0, OnClick_Purchase);
        purchase.Button.MarkWhile(() => selectedHero is { } hero && IsFree(hero) && HeroUI.CanGetFreeHero);
    }

    void BuildSkills(SceneObject content, Rect box)
    {
        float left = box.Width - skillIcon.Length * (SkillSize + 10f) + 10f;
        Kit.TranslatedLabel(content, new Rect(box.X, box.Y, left - 12f, SkillSize), "- 보유 스킬", Theme.ValueName);
        for (int i = 0; i < skillIcon.Length; i++)
            skillIcon[i] = Kit.Skill(content, box.X + left + i * (SkillSize + 10f), box.Y, SkillSize);
    }

    void BuildTabs(SceneObject content, Rect box)
    {
        eUnitJob[] jobs = [eUnitJob.Max, .. Enum.GetValues<eUnitJob>().Where(job => job < eUnitJob.Max)];
        float pitch = (box.Width - HeroJobButtonItem.Size) / (jobs.Length - 1);
        for (int i = 0; i < jobs.Length; i++)
            heroJobButtonList.Add(HeroJobButtonItem.Build(content, new Vector2(box.X + i * pitch, box.Y), jobs[i], ShowTab));
    }
}
