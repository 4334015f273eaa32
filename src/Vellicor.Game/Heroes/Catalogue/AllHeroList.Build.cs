using System.Numerics;

namespace Vellicor.Game;

public sealed partial class AllHeroList
{
    const int Columns = 2;

    /// <summary>Distance from the top of a row of the list to the top of the next one.</summary>
    const float RowPitch = AllHeroItem.Height + 6f;

    const float PortraitSize = 116f;

    /// <summary>How many skills each hero has with the highest grade.</summary>
    const int SkillCount = 5;

    /// <summary>The size of the icons for weapon and armour.</summary>
    const float GearIconSize = 26f;

    /// <summary>The icons of the armour types from the lightest to the heaviest, in the order of <see cref="eArmorType"/>.</summary>
    static readonly string[] armorIcons = ["icon_item_armor_cloth", "icon_item_armor_leather", "icon_item_armor_chain", "icon_item_armor_plate"];

    // Build sets these.
    readonly Sprite[] heroArmorIcon = new Sprite[armorIcons.Length];
    readonly SkillItem[] skillIcon = new SkillItem[SkillCount];
    HeroIcon icon = null!;
    Label heroName = null!, heroWeapon = null!, heroArmor = null!;
    Sprite heroWeaponIcon = null!;
    PriceButton purchaseButton = null!;
    StatGraph statGraph = null!;
    ListPanel list = null!;

    [Window(eMessageBoxType.AllHeroList, HidesTicker = true)]
    public static SceneObject Build() => Kit.Window<AllHeroList>("영웅 도감", (window, body) =>
    {
        const float skillSize = 60f;

        window.BuildHero(body.Object, body.ReserveBox(PortraitSize));
        window.BuildSkills(body.Object, body.ReserveBox(skillSize), skillSize);
        window.statGraph = StatGraph.Build(body.Object, body.ReserveBox(StatGraph.Height));
        window.BuildJobButtons(body.Object, body.ReserveBox(HeroJobButtonItem.Size));
        window.list = Kit.List(body.Object, body.ReserveBox(430f), new Vector2(AllHeroItem.Width + 6f, RowPitch), Columns);
        body.TitleButton("team", window.OnClick_Compare);
    }, WindowSize.Tall);

    /// <summary>Builds the selected hero at the top: portrait, name, weapon, armour, and the button that buys the hero.</summary>
    void BuildHero(SceneObject content, Rect box)
    {
        const float textLeft = PortraitSize + 16f, buttonWidth = 132f;

        SceneObject header = Kit.Container(content, "detail", box);
        icon = Kit.Hero(header, 0f, 0f, PortraitSize);
        float textWidth = box.Width - textLeft - buttonWidth - 12f;
        heroName = Kit.Label(header, new Rect(textLeft, 2f, textWidth, 32f), "", Theme.RowTitle);

        heroWeaponIcon = Kit.Icon(header, new Rect(textLeft, 44f, GearIconSize, GearIconSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        heroWeaponIcon.AddTooltip(() => Util.GetWeaponString(selectedHero!.GetJob()));
        var weaponBox = new Rect(textLeft + GearIconSize + 8f, 42f, textWidth - GearIconSize - 8f, 30f);
        heroWeapon = Kit.Label(header, weaponBox, "", Theme.Value with { Size = 18f });

        BuildArmor(header, textLeft, box.Width - textLeft);
        purchaseButton = Kit.PriceButton(header, new Rect(box.Width - buttonWidth, 0f, buttonWidth, 74f), "구입", eAssetType.Jewel, price: 0, OnClick_Purchase);
        purchaseButton.Button.MarkWhile(() => selectedHero is not null && IsFree(selectedHero) && HeroUI.CanGetFreeHero);
    }

    /// <summary>Builds the icons of all armour types, and the text that stands behind those that the hero can wear.</summary>
    void BuildArmor(SceneObject header, float left, float width)
    {
        const float pitch = GearIconSize + 4f;

        for (int i = 0; i < armorIcons.Length; i++)
        {
            var type = (eArmorType)(i + 1);    // The first member is None, which has no icon.
            heroArmorIcon[i] = Kit.Icon(header, new Rect(left + i * pitch, 82f, GearIconSize, GearIconSize), Util.GetAtlas(eAtlasType.UIIcon), armorIcons[i]);
            heroArmorIcon[i].AddTooltip(() => Util.GetArmorTypeString(type));
        }
        heroArmor = Kit.Label(header, new Rect(0f, 80f, width - armorIcons.Length * pitch - 4f, 30f), "", Theme.Value with { Size = 18f });
    }

    void BuildSkills(SceneObject content, Rect box, float skillSize)
    {
        const float gap = 10f;

        float skillsLeft = box.Width - skillIcon.Length * (skillSize + gap) + gap;
        Kit.TranslatedLabel(content, new Rect(box.X, box.Y, skillsLeft - 12f, skillSize), "- 보유 스킬", Theme.ValueName);
        for (int i = 0; i < skillIcon.Length; i++)
            skillIcon[i] = Kit.Skill(content, box.X + skillsLeft + i * (skillSize + gap), box.Y, skillSize);
    }

    /// <summary>Builds the buttons that filter the list: one for all heroes, and one for each job.</summary>
    void BuildJobButtons(SceneObject content, Rect box)
    {
        eUnitJob[] jobs = [eUnitJob.Max, .. Enum.GetValues<eUnitJob>().Where(job => job < eUnitJob.Max)];
        float pitch = (box.Width - HeroJobButtonItem.Size) / (jobs.Length - 1);
        for (int i = 0; i < jobs.Length; i++)
            heroJobButtonList.Add(HeroJobButtonItem.Build(content, new Vector2(box.X + i * pitch, box.Y), jobs[i], ShowTab));
    }
}
