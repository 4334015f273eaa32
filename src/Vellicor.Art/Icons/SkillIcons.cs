namespace Vellicor.Art;

/// <summary>The icons of skills, quests, achievements and dungeons, by the names of their sprites.</summary>
static class SkillIcons
{
    const float OutlineWidth = 2f;

    /// <param name="Symbol">Name of the sketch.</param>
    /// <param name="Background">Colour of the tile, from the <see cref="Palette"/>.</param>
    /// <param name="Variables">Colours and conditions of the sketch.</param>
    sealed record Look(string Symbol, string Background, string Variables);

    /// <summary>Icons of the atlas "SpellIcon1". The comment beside each icon names the skill that uses it.</summary>
    static readonly Dictionary<string, Look> firstAtlas = new(StringComparer.Ordinal)
    {
        ["0045_swordstrike_64"] = new("skill/sword", "red", "main=steel"),                      // Blow
        ["icon_64x64_45"] = new("skill/hammer", "orange", "main=steel"),                        // HeroSmash
        ["0056_shieldbash_64"] = new("skill/shield", "blue", "main=blue"),                      // ShieldHit
        ["Seismic Slam 01"] = new("skill/crack", "brown", "main=amber"),                        // EarthQuake
        ["icon_64x64_120"] = new("skill/boulder", "umber", "main=grey"),                        // GroundRockHit
        ["Thunder Strike"] = new("skill/bolt", "navy", "main=yellow"),                          // ThundClap
        ["Multishot"] = new("skill/arrows", "green", "main=cream feather=red"),                 // MultiShot
        ["icon_64x64_62"] = new("skill/rain", "teal", "main=cream feather=red"),                // ArrowRain
        ["icon_64x64_87"] = new("skill/boot", "sky", "main=amber"),                             // AttackSpeedBuff
        ["icon_64x64_63"] = new("skill/dart", "violet", "main=cyan feather=pink"),              // MagicArrow
        ["Elemental Shield"] = new("skill/ward", "crimson", "main=crimson"),                    // PhysicsShield
        ["icon_64x64_73"] = new("skill/ward", "navy", "main=blue"),                             // MagicShield
        ["Divine Aura 01"] = new("skill/sun", "amber", "main=cream shield"),                    // GodShield
        ["0044_holyhand_64"] = new("skill/cross", "green", "main=white"),                       // MinorHeal
        ["icon_64x64_2"] = new("skill/ice", "blue", "main=ice"),                                // IceExplosion
        ["icon_64x64_81"] = new("skill/vortex", "dark", "main=violet"),                         // DarkExplosion
        ["Force Push 02"] = new("skill/vortex", "purple", "main=magenta"),                      // BlackHole
        ["Raise Undead"] = new("skill/skull", "dark", "main=lime eyes=yellow"),                 // DeathExplosion
        ["0043_purpledebuff_64"] = new("skill/eye", "dark", "main=violet blind"),               // Blind
        ["Holy Shield"] = new("skill/holy", "gold", "main=white plate=sky"),                    // HolyDefense
        ["Cleave"] = new("skill/axe", "navy", "main=steel"),                                    // SunderArmor
        ["icon_64x64_52"] = new("skill/blades", "dark", "main=red"),                            // Extermination
        ["icon_64x64_93"] = new("skill/skull", "navy", "main=pale eyes=cyan"),                  // CryOfFear
        ["icon_64x64_56"] = new("skill/horn", "orange", "main=amber"),                          // ShoutOfBattleField
        ["icon_64x64_00"] = new("skill/bomb", "orange", "main=dark"),                           // BoomInstall
    };

    /// <summary>Icons of the atlas "SpellIcon2". The comments name the skills that use them.</summary>
    static readonly Dictionary<string, Look> secondAtlas = new(StringComparer.Ordinal)
    {
        ["s_020"] = new("skill/drop", "crimson", "main=red heart"),                             // HPSteel
        ["1"] = new("skill/fist", "amber", "main=skin2"),                                       // Gigantic
        ["ff_02"] = new("skill/cloud", "grey", "main=white"),                                   // Smoke
        ["s_083"] = new("skill/horse", "red", "main=orange mane=yellow"),                       // FireHorse
        ["sk_n10"] = new("skill/horse", "blue", "main=sky mane=ice"),                           // WaterHorse
        ["s_016"] = new("skill/cloud", "forest", "main=lime face"),                             // PoisonCloud
        ["s_018"] = new("skill/blades", "crimson", "main=steel"),                               // Slaughter
        ["sk_n09"] = new("skill/dagger", "crimson", "main=steel"),                              // LastHit
        ["sk_f_09"] = new("skill/thorns", "forest", "main=lime"),                               // SpikyAura
        ["s_039"] = new("skill/meteor", "crimson", "main=orange"),                              // Meteo
        ["s_034"] = new("skill/flame", "orange", "main=yellow flare=red"),                      // BigFireBall
        ["ff_07"] = new("skill/skull", "purple", "main=bone eyes=magenta"),                     // SkullMissile
        ["s_061"] = new("skill/flame", "crimson", "main=pink flare=crimson"),                   // RageOfBlood
        ["s_002"] = new("skill/arrows", "teal", "main=steel feather=yellow"),                   // RapidShot
        ["s_025"] = new("skill/bolt", "blue", "main=cyan"),                                     // ElectricExplosion
        ["sk_n05"] = new("skill/bolt", "violet", "main=yellow"),                                // LightningBolt
        ["s_024"] = new("skill/dart", "purple", "main=magenta feather=violet"),                 // DarknessArrow
        ["10"] = new("skill/sun", "sky", "main=yellow"),                                        // LightExplosion
        ["p_sk_06"] = new("skill/moon", "navy", "main=yellow"),                                 // Sleep
        ["y_01"] = new("skill/drop", "sky", "main=ice"),                                        // Clean
        ["s_135"] = new("skill/fist", "crimson", "main=red"),                                   // BloodLust
        ["s_100"] = new("skill/heart", "teal", "main=pink"),                                    // DotHeal, MindControl
        ["s_071"] = new("skill/holy", "amber", "main=cream plate=gold"),                        // Blessing
        ["s_116"] = new("skill/drops", "forest", "main=lime"),                                  // MultiPoisonMissile
        ["icon_64x64_129"] = new("skill/gate", "purple", "main=magenta"),                       // HellGate
        ["icon_64x64_99"] = new("skill/drop", "dark", "main=crimson"),                          // BloodArea

        // Quests.
        ["s_062"] = new("goods/hook", "sky", "trim=steel"),
        ["sk_n06"] = new("goods/cluster", "navy", "gem=#8cd8ff"),
        ["s_031"] = new("skill/trap", "forest", ""),
        ["s_004"] = new("item/sword", "orange", "metal=steel trim=gold gem=red"),
        ["J_02"] = new("skill/bee", "green", ""),
        ["ff_03"] = new("skill/fishman", "teal", "main=fish"),
        ["rmn09"] = new("skill/dummy", "brown", ""),
        ["s_143"] = new("skill/target", "forest", "main=steel feather=yellow"),
        ["s_058"] = new("skill/wolf", "navy", "main=grey"),
        ["sk_f_10"] = new("goods/fruit", "green", ""),
        ["s_142"] = new("skill/key", "violet", "main=gold"),

        // Achievements.
        ["s_028"] = new("skill/rebirth", "crimson", "main=cream flare=orange"),
        ["s_055"] = new("skill/team", "blue", "main=red"),
        ["s_077"] = new("skill/relic", "purple", "trim=gold gem=#5be6ff"),
        ["7"] = new("skill/gate", "navy", "main=sky"),
    };

    /// <summary>Icons of dungeons and the raid, and the boss whose portrait they show.</summary>
    static readonly Dictionary<string, string> bosses = new()
    {
        ["s_067"] = "seaserpentboss",
        ["y_nn10"] = "dragonboss",
        ["s_110"] = "flameheart",
        ["s_095"] = "kensai",
    };

    public static IEnumerable<string> Names =>
        firstAtlas.Keys.Select(name => $"SpellIcon1/{name}").Concat(secondAtlas.Keys.Select(name => $"SpellIcon2/{name}"));

    [Pictures("SpellIcon1")]
    public static Picture? FindInFirstAtlas(string name) => Find(firstAtlas, name);

    [Pictures("SpellIcon2")]
    public static Picture? FindInSecondAtlas(string name) => Find(secondAtlas, bosses.GetValueOrDefault(name, name));

    /// <summary>
    /// Finds an icon in the table of one atlas. Icons of items and portraits of bosses also belong to the atlas, but aren't in its table, so they are searched
    /// for elsewhere.
    /// </summary>
    static Picture? Find(Dictionary<string, Look> atlas, string name)
    {
        if (atlas.TryGetValue(name, out Look? look))
            return CreatePicture(look);
        return ItemIcons.Find(name) ?? UnitPortraits.Find(name);
    }

    static Picture CreatePicture(Look look) => SkillTile.CreatePicture(look.Background, canvas =>
    {
        var drawing = new InkDrawing();
        Sketch symbol = SketchBook.Find(look.Symbol);
        SketchVariables variables = new SketchVariables().Set("trim", Palette.GetColor("gold")).SetAll(look.Variables);
        bool isSkillSymbol = look.Symbol.StartsWith("skill/", StringComparison.Ordinal);
        if (isSkillSymbol)
            symbol.AddTo(drawing, variables);
        else    // sketches of items have their origin in the middle
            drawing.AddTransformed(() => symbol.AddTo(drawing, variables), IconFrame.HalfSize, IconFrame.HalfSize, scaleX: 0.9f, scaleY: 0.9f);
        drawing.Draw(canvas, OutlineWidth);
    });
}
