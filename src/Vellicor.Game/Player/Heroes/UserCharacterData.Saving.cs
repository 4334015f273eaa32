/*
 * Writes a player's heroes as JSON and lays a saved text back over them. SetData works on the list
 * that the constructor has built: TakeOver copies each saved entry into the hero with the same
 * unit ID, and entries without such a hero are skipped. The start team and the island check come
 * last, as they look at all heroes together.
 */
namespace Vellicor.Game;

public sealed partial class UserCharacterData
{
    public string ToJson()
    {
        foreach (UserCharacterInfo hero in characterList)
            foreach (ItemInfoClass? item in hero.characterItemList.Concat(hero.characterItemList2))
                (item as ItemInfo)?.SetSaveData();
        return Json.Write(characterList);
    }

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        UserCharacterInfoClass?[] saved = Json.Read<UserCharacterInfoClass?[]>(data);
        // The constructor has given places from the roster. Heroes that the save lacks would keep
        // them beside the saved team, and an empty team could go unnoticed below.
        foreach (UserCharacterInfo hero in characterList)
            hero.allPosition = eUnitPosition.None;
        foreach (UserCharacterInfoClass? entry in saved)
            if (entry is not null && GetHero(entry.unitID) is { } hero)
                TakeOver(hero, entry);
        if (!characterList.Exists(hero => hero.allPosition != eUnitPosition.None))
            PlaceStartTeam();
        // The island's team and the others exclude each other. What other players did is theirs to mend.
        if (userData.GetUserNo() == DataManager.GetUserNo() && characterList.Exists(hero => hero.islandPosition != eUnitPosition.None && IsInOtherTeam(hero)))
            ResetIslandPosition();
    }

    /// <summary>But for those who are on the islands or were sent away.</summary>
    void PlaceStartTeam()
    {
        foreach (HeroRow row in roster)
            if (row.Place != eUnitPosition.None && GetHero(row.Unit) is { purchased: true, islandPosition: eUnitPosition.None } hero)
                hero.allPosition = row.Place;
    }

    static void TakeOver(UserCharacterInfo hero, UserCharacterInfoClass saved)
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
        // A shorter saved array leaves the hero's further levels as they are, a longer one is cut.
        Array.Copy(saved.statLevel, hero.statLevel, Math.Min(saved.statLevel.Length, hero.statLevel.Length));
        // 0 keeps the price grade from the roster. Any other decides the base stats, so they are
        // set again.
        if (saved.priceGrade != 0)
        {
            hero.priceGrade = saved.priceGrade;
            SetDefaultStat(hero);
        }
        (hero.characterItemList, hero.characterItemList2) = (saved.characterItemList, saved.characterItemList2);
        // Turns the saved pieces into ItemInfo worn by this hero; GetItem casts to that type.
        hero.SetEquipmentItemData();
        foreach (SkillDataClass skill in saved.skillDataList)
            foreach (SkillData own in hero.GetAllSkillList())
                if (own.skillID == skill.skillID)
                    own.level = skill.level;
    }

    /// <summary>
    /// A value out of range becomes None, not the nearest place; Max itself is out too.
    /// </summary>
    static eUnitPosition ClampPosition(eUnitPosition place) => place is > eUnitPosition.None and < eUnitPosition.Max ? place : eUnitPosition.None;
}
