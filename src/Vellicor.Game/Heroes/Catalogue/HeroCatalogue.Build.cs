using System.Numerics;

namespace Vellicor.Game;

public sealed partial class HeroCatalogue
{
    const int Columns = 2;

    /// <summary>Distance from the top of a row of the list to the top of the next one.</summary>
    const float RowPitch = CatalogueHeroCard.Height + 6f;

    const float PortraitSize = 116f;

    /// <summary>How many skills each hero has with the highest grade.</summary>
    const int SkillCount = 5;

    const float GearIconSize = 26f;

    /// <summary>The armour types with their icons, from the lightest to the heaviest.</summary>
    static readonly (eArmorType Type, string Icon)[] armorTypes =
    [
        (eArmorType.Fabric,  "icon_item_armor_cloth"),
        (eArmorType.Leather, "icon_item_armor_leather"),
        (eArmorType.Chain,   "icon_item_armor_chain"),
        (eArmorType.Plate,   "icon_item_armor_plate"),
    ];

    readonly Sprite[] armorIcons = new Sprite[armorTypes.Length];
    readonly SkillIcon[] skillIcons = new SkillIcon[SkillCount];
    HeroIcon heroIcon = null!;    // assigned by Build
    Label nameLabel = null!, weaponLabel = null!, armorLabel = null!;
    Sprite weaponIcon = null!;
    PriceButton purchaseButton = null!;
    StatGraph statGraph = null!;
    ListPanel list = null!;

    [Window(eWindowType.HeroCatalogue)]
    public static SceneObject Build() => Kit.Window<HeroCatalogue>("영웅 도감", (window, body) =>
    {
        const float skillSize = 60f;

        window.BuildSelectedHero(body.Object, body.ReserveBox(PortraitSize));
        window.BuildSkills(body.Object, body.ReserveBox(skillSize), skillSize);
        window.statGraph = StatGraph.Build(body.Object, body.ReserveBox(StatGraph.Height));
        window.BuildJobButtons(body.Object, body.ReserveBox(HeroJobButton.Size));
        window.list = Kit.List(body.Object, body.ReserveBox(430f), new Vector2(CatalogueHeroCard.Width + 6f, RowPitch), Columns);
        body.TitleButton("team", window.OnClick_Compare);
    }, WindowSize.Tall);

    /// <summary>Builds the selected hero at the top: portrait, name, weapon, armour, and the button that buys the hero.</summary>
    void BuildSelectedHero(SceneObject content, Rect box)
    {
        const float textLeft = PortraitSize + 16f, buttonWidth = 132f, buttonMargin = 12f;
        float textWidth = box.Width - textLeft - buttonMargin - buttonWidth;

        SceneObject header = Kit.Container(content, "detail", box);
        heroIcon = Kit.Hero(header, 0f, 0f, PortraitSize);
        nameLabel = Kit.Label(header, new Rect(textLeft, 2f, textWidth, 32f), "", Theme.RowTitle);
        BuildWeapon(header, textLeft, textWidth);
        BuildArmor(header, textLeft, box.Width - textLeft);

        var buttonBox = new Rect(box.Width - buttonWidth, 0f, buttonWidth, 74f);
        purchaseButton = Kit.PriceButton(header, buttonBox, "구입", eAssetType.Jewel, price: 0, OnClick_Purchase);
        purchaseButton.KitButton.MarkWhile(() => selectedHero is not null && IsFree(selectedHero) && HeroUI.CanGetFreeHero);
    }

    /// <summary>Builds the icon and the name of the weapon that the hero uses.</summary>
    void BuildWeapon(SceneObject header, float left, float width)
    {
        const float iconTop = 44f, nameTop = 42f, nameHeight = 30f, nameOffset = GearIconSize + 8f;

        var iconBox = new Rect(left, iconTop, GearIconSize, GearIconSize);
        weaponIcon = Kit.Icon(header, iconBox, Util.GetAtlas(eAtlasType.UIIcon), "");
        weaponIcon.AddTooltip(() => Util.GetWeaponName(selectedHero!.GetJob()));
        var nameBox = new Rect(left + nameOffset, nameTop, width - nameOffset, nameHeight);
        weaponLabel = Kit.Label(header, nameBox, "", Theme.Value with { Size = 18f });
    }

    /// <summary>Builds the icons of all armour types, and the text that names the armour of the selected hero.</summary>
    void BuildArmor(SceneObject header, float left, float width)
    {
        const float iconTop = 82f, iconPitch = GearIconSize + 4f, textTop = 80f, textMargin = 4f, textHeight = 30f;

        for (int i = 0; i < armorTypes.Length; i++)
        {
            var armor = armorTypes[i];
            var iconBox = new Rect(left + i * iconPitch, iconTop, GearIconSize, GearIconSize);
            armorIcons[i] = Kit.Icon(header, iconBox, Util.GetAtlas(eAtlasType.UIIcon), armor.Icon);
            armorIcons[i].AddTooltip(() => Util.GetArmorTypeName(armor.Type));
        }

        // The text stands behind the last icon. ShowArmorIcons moves it to the left for heroes who can't wear all types.
        float textOffset = armorTypes.Length * iconPitch + textMargin;
        var textBox = new Rect(left + textOffset, textTop, width - textOffset, textHeight);
        armorLabel = Kit.Label(header, textBox, "", Theme.Value with { Size = 18f });
    }

    void BuildSkills(SceneObject content, Rect box, float skillSize)
    {
        const float gap = 10f, headingMargin = 12f;
        float pitch = skillSize + gap;
        float allSkillsWidth = skillIcons.Length * pitch - gap;
        float headingWidth = box.Width - allSkillsWidth - headingMargin;

        Kit.TranslatedLabel(content, new Rect(box.X, box.Y, headingWidth, skillSize), "- 보유 스킬", Theme.ValueName);
        float firstSkillX = box.Right - allSkillsWidth;
        for (int i = 0; i < skillIcons.Length; i++)
            skillIcons[i] = Kit.Skill(content, firstSkillX + i * pitch, box.Y, skillSize);
    }

    /// <summary>Builds the buttons that filter the list: one for all heroes, and one for each job.</summary>
    void BuildJobButtons(SceneObject content, Rect box)
    {
        IEnumerable<eUnitJob> realJobs = Enum.GetValues<eUnitJob>().Where(job => job < eUnitJob.Max);
        eUnitJob[] jobs = [HeroJobButton.AllJobs, .. realJobs];
        float pitch = (box.Width - HeroJobButton.Size) / (jobs.Length - 1);
        for (int i = 0; i < jobs.Length; i++)
            jobButtons.Add(HeroJobButton.Build(content, new Vector2(box.X + i * pitch, box.Y), jobs[i], ShowHeroesOfJob));
    }
}
