/*
 * Checks that the names of pictures and sounds the game asks for exist in PictureBook and
 * SoundBook. For pictures, GetPicturesInTables walks through the tables and builds names such as
 * atlas/sprite. For sounds, one test records what a fight plays, and another searches the game's
 * source code for names in quotes. The tables and managers are reached through static instances,
 * so the tests that use them create a Headless player first.
 */
using Vellicor.Art;
using Vellicor.Engine;
using Vellicor.Game;
using Vellicor.Protocol;
using Vellicor.Testing;
using static Vellicor.Testing.PlayersWords;

namespace Vellicor.Gallery;

/// <summary>Every name that the game's tables can ask for is drawn or played.</summary>
public sealed class PictureNameTests
{
    [Fact]
    public void There_is_a_picture_for_each_item_quest_skill_and_all_else_in_the_games_tables()
    {
        using Headless play = Headless.NewPlayer(seed: 1);

        // The query is lazy: the tables are only read inside the assertion, while the player still
        // exists. Distinct reports a missing picture once, even if several entries share it.
        IEnumerable<string> missingPictures = GetPicturesInTables().Distinct().Where(name => PictureBook.Find(name) is null);

        Assert.Empty(missingPictures);
    }

    static IEnumerable<string> GetPicturesInTables()
    {
        foreach (ItemInfo item in ItemData.Instance.itemList)
        {
            // An entry without an atlas ends the test with an exception instead of appearing in
            // the list of missing pictures.
            yield return $"{item.GetAtlas()!.Name}/{item.GetSprite()}";
            yield return $"{item.GetAtlas()!.Name}/{item.GetTransparentSprite()}";
        }
        UserData player = DataManager.Instance.userData;
        foreach (UserArtifactInfo artifact in player.userArtifactData.GetUnPurchasedArtifactList())
            yield return $"{artifact.GetAtlas()!.Name}/{artifact.GetIcon()}";
        // Entries with an empty icon name are skipped, or a name that ends in a slash would be
        // reported as missing. Skills and assets are filtered in the same way below.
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
            // Three clips with frames 0 to 7 make 24 names for a unit, from idle/0 to attack/7. Of
            // cheer and blink, only frame 0 is looked up.
            foreach (string clip in (string[])["idle", "walk", "attack"])
                for (int frame = 0; frame < 8; frame++)
                    yield return $"Unit/{unit}/{clip}/{frame}";
        }
        // Values below Bullet are left out, and so is Max itself.
        for (eEffectType effect = eEffectType.Bullet; effect < eEffectType.Max; effect++)
            yield return $"Effect/{effect}/0";
        foreach (eAssetType asset in Enum.GetValues<eAssetType>().Where(asset => Util.GetAssetSprite(asset).Length > 0))
            yield return $"{Util.GetAssetAtlas(asset)!.Name}/{Util.GetAssetSprite(asset)}";
    }

    [Fact]
    public void There_is_a_sound_for_each_attack_of_a_unit_and_for_each_skill()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        var playedSounds = new PlayedSounds();
        // The recorder has to be in place before the fight starts, or the first sounds would be
        // missed.
        play.World.SetService<ISounds>(playedSounds);

        Fight.StartOnLadder(stage: 60, heroLevel: 100, seconds: 5f, heroCount: 9);
        LetAllUnitsAttack();
        // This needs the running fight, because the caster is the first ally in it. The wait
        // afterwards also catches sounds that come later than the cast.
        CastAllSkills();
        Wait(seconds: 5f);

        const string silence = "";
        // Without this line, a recorder that heard nothing would let the next check pass.
        Assert.NotEmpty(playedSounds.Names);
        Assert.Empty(playedSounds.Names.Except([.. SoundBook.Names, silence]));
    }

    /// <summary>Windows, jingles and music play sounds whose names stand in the code.</summary>
    [Fact]
    public void There_is_a_sound_for_each_name_with_which_the_code_plays_one()
    {
        string[] namesInCode = FindSoundNamesInCode();

        string[] someOfThem = ["Button Click", "battle_lose", "fanfare-short", "music_6"];
        // Proves that the search still works. If the code played its sounds in another way, the
        // search could find nothing, and the check below would pass without checking a name.
        Assert.Empty(someOfThem.Except(namesInCode));
        Assert.Empty(namesInCode.Except(SoundBook.Names));
    }

    static void LetAllUnitsAttack()
    {
        foreach (eUnitID unit in Enum.GetValues<eUnitID>())
            SoundManager.Instance.PlayAttackSound(unit);
    }

    static void CastAllSkills()
    {
        Unit caster = UnitManager.Instance.GetAllyList()[0];
        foreach (eSkillID skill in Enum.GetValues<eSkillID>())
            new SkillData(skill, caster, 0).Cast(caster);
    }

    /// <summary>The texts in all lines of the game's code that play a sound or choose one.</summary>
    static string[] FindSoundNamesInCode()
    {
        string root = AppContext.BaseDirectory;
        // Climbs from the output folder to the one with the solution. If there is none, the path
        // becomes null above the root of the drive, and Path.Combine throws, so the loop ends.
        while (!File.Exists(Path.Combine(root, "Vellicor.slnx")))
            root = Path.GetDirectoryName(root)!;
        // Splitting a line at its quotes puts the quoted texts at odd positions: PlaySound("a")
        // gives PlaySound( at 0, a at 1 and ) at 2. Each quoted text on a matching line counts as
        // a sound name, and a name on a line of its own isn't found.
        return [.. Directory.GetFiles(Path.Combine(root, "src/Vellicor.Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines).Where(line => line.Contains("PlaySound(") || line.Contains(" ButtonClick = ") || line.Contains(" tracks = "))
            .SelectMany(line => line.Split('"').Where((_, part) => part % 2 == 1))];
    }

    sealed class PlayedSounds : ISounds
    {
        public List<string> Names { get; } = [];

        public IVoice? CreateVoice(string name)
        {
            // The name is noted before a voice is asked for, so it counts whatever SilentSounds
            // returns.
            Names.Add(name);
            return new SilentSounds().CreateVoice(name);
        }
    }
}
