using Vellicor.Art;
using Vellicor.Engine;
using Vellicor.Game;
using Vellicor.Protocol;
using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>Every name that the game's tables can ask for is drawn or played.</summary>
public sealed class PictureNameTests
{
    [Fact]
    public void All_names_in_the_tables_have_a_picture()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        Assert.Empty(Names().Distinct().Where(name => PictureBook.Find(name) is null).Order());
    }

    static IEnumerable<string> Names()
    {
        foreach (ItemInfo item in ItemData.Instance.itemList)
        {
            yield return $"{item.GetAtlas()!.Name}/{item.GetSprite()}";
            yield return $"{item.GetAtlas()!.Name}/{item.GetTransparentSprite()}";
        }
        UserData player = DataManager.Instance.userData;
        foreach (UserArtifactInfo artifact in player.userArtifactData.GetUnPurchasedArtifactList())
            yield return $"{artifact.GetAtlas()!.Name}/{artifact.GetIcon()}";
        foreach (AchievementInfo achievement in player.achievementData.normalAchievementList.Where(achievement => achievement.GetIcon().Length > 0))
            yield return $"{achievement.GetAtlas()!.Name}/{achievement.GetIcon()}";
        foreach (StoreInfo offer in Enum.GetValues<eStoreType>().SelectMany(player.storeData.GetOffers))
            yield return $"{offer.GetAtlas()!.Name}/{offer.GetSprite()}";
        foreach (QuestInfo quest in player.questData.questList)
            yield return $"{Util.GetAtlas(quest.atlas)!.Name}/{quest.icon}";
        Hero hero = player.heroData.GetHeroList()[0];
        foreach (SkillData skill in Enum.GetValues<eSkillID>().Select(id => new SkillData(hero, id, skillIndex: 0)).Where(skill => skill.icon.Length > 0))
            yield return $"{skill.atlas!.Name}/{skill.icon}";
        foreach (eUnitID unit in Util.GetAllUnits())
        {
            yield return $"Portrait/{unit}";
            yield return $"Stature/{unit}";
            yield return $"Friend/{unit}/cheer/0";
            yield return $"Foe/{unit}/blink/0";
            foreach (string clip in (string[])["idle", "walk", "attack"])
                for (int frame = 0; frame < 8; frame++)
                    yield return $"Unit/{unit}/{clip}/{frame}";
        }
        for (eEffectType effect = eEffectType.Bullet; effect < eEffectType.Max; effect++)
            yield return $"Effect/{effect}/0";
        foreach (eAssetType asset in Enum.GetValues<eAssetType>().Where(asset => Util.GetAssetSprite(asset).Length > 0))
            yield return $"{Util.GetAssetAtlas(asset)!.Name}/{Util.GetAssetSprite(asset)}";
    }

    [Fact]
    public void All_sounds_of_units_and_skills_exist()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        var asked = new AskedSounds();
        play.World.SetService<ISounds>(asked);
        Fight.StartOnLadder(stage: 60, heroLevel: 100, seconds: 5f, heroCount: 9);
        foreach (eUnitID unit in Enum.GetValues<eUnitID>())
            SoundManager.Instance.PlayAttackSound(unit);
        Unit caster = UnitManager.Instance.GetAllyList()[0];
        foreach (eSkillID skill in Enum.GetValues<eSkillID>())
            new SkillData(skill, caster, 0).Cast(caster);
        play.Step(seconds: 5f);
        Assert.Empty(asked.Names.Except([.. SoundBook.Names, ""]));
    }

    /// <summary>Windows, jingles and music call theirs by name.</summary>
    [Fact]
    public void All_sounds_that_the_code_names_exist()
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Vellicor.slnx")))
            root = Path.GetDirectoryName(root)!;
        string[] names = [.. Directory.GetFiles(Path.Combine(root, "src/Vellicor.Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines).Where(line => line.Contains("PlaySound(") || line.Contains(" ButtonClick = ") || line.Contains(" tracks = "))
            .SelectMany(line => line.Split('"').Where((_, part) => part % 2 == 1))];
        Assert.Empty(((string[])["Button Click", "battle_lose", "fanfare-short", "music_6"]).Except(names));
        Assert.Empty(names.Except(SoundBook.Names));
    }

    sealed class AskedSounds : ISounds
    {
        public List<string> Names { get; } = [];

        public IVoice? CreateVoice(string name)
        {
            Names.Add(name);
            return new SilentSounds().CreateVoice(name);
        }
    }
}
