namespace Vellicor.Game;

/// <summary>Writes all heroes to the save and reads them.</summary>
public sealed partial class HeroData
{
    public string ToJson()
    {
        foreach (Hero hero in heroList)
            foreach (ItemInfoClass? item in hero.characterItemList.Concat(hero.characterItemList2))
                (item as ItemInfo)?.SetSaveData();
        return Json.Write(heroList);
    }

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;

        UserCharacterInfoClass?[] savedHeroes = Json.Read<UserCharacterInfoClass?[]>(data);
        foreach (Hero hero in heroList)
            Formation.SetPosition(hero, Formation.AllBattles, eUnitPosition.None);
        foreach (UserCharacterInfoClass savedHero in savedHeroes.OfType<UserCharacterInfoClass>())
        {
            Hero? hero = GetHero(savedHero.unitID);
            if (hero is not null)
                CopySavedHero(savedHero, hero);
        }

        bool isPartyEmpty = !heroList.Exists(hero => hero.GetUnitPosition(Formation.AllBattles) != eUnitPosition.None);
        if (isPartyEmpty)
            PlaceStartTeam();

        // Only the player's own record is corrected if a hero is in the islands' team and in another team at once, which isn't allowed.
        bool isOwnRecord = userData.GetUserNo() == DataManager.GetUserNo();
        bool isIslandTeamInvalid = heroList.Exists(hero => hero.islandPosition != eUnitPosition.None && IsInOtherTeam(hero));
        if (isOwnRecord && isIslandTeamInvalid)
            ResetIslandPosition();
    }

    /// <summary>
    /// Puts the heroes with which a new player starts into the party. Leaves out those in the islands' team, and those that the player has deleted.
    /// </summary>
    void PlaceStartTeam()
    {
        foreach (HeroDefinition definition in roster)
        {
            if (definition.StartPosition == eUnitPosition.None)
                continue;
            Hero? hero = GetHero(definition.Unit);
            if (hero is null)
                continue;

            bool canJoinParty = hero.purchased && hero.islandPosition == eUnitPosition.None;
            if (canJoinParty)
                Formation.SetPosition(hero, Formation.AllBattles, definition.StartPosition);
        }
    }

    static void CopySavedHero(UserCharacterInfoClass saved, Hero hero)
    {
        hero.purchased = saved.purchased;
        hero.beforePurchased = saved.beforePurchased || saved.purchased;
        hero.grade = saved.grade;
        hero.level = saved.level;
        hero.levelPower = saved.levelPower;
        hero.reinforceLevel = saved.reinforceLevel;
        hero.allPosition = ClampPosition(saved.allPosition);
        hero.stagePosition = ClampPosition(saved.stagePosition);
        hero.pvpPosition = ClampPosition(saved.pvpPosition);
        hero.islandPosition = ClampPosition(saved.islandPosition);
        hero.activeSlotIndex = saved.activeSlotIndex;
        Array.Copy(saved.statLevel, hero.statLevel, Math.Min(saved.statLevel.Length, hero.statLevel.Length));
        if (saved.priceGrade != 0)
        {
            hero.priceGrade = saved.priceGrade;
            SetDefaultStat(hero);
        }
        hero.characterItemList = saved.characterItemList;
        hero.characterItemList2 = saved.characterItemList2;
        hero.ReadWornItems();

        foreach (SkillDataClass savedSkill in saved.skillDataList)
            foreach (SkillData skill in hero.GetAllSkills())
                if (skill.skillID == savedSkill.skillID)
                    skill.level = savedSkill.level;
    }

    /// <summary>Returns a position as it is, or None when the value isn't a position.</summary>
    static eUnitPosition ClampPosition(eUnitPosition position) =>
        position is > eUnitPosition.None and < eUnitPosition.Max ? position : eUnitPosition.None;
}
