namespace Vellicor.LocalServer;

/// <summary>The other players on the stage map.</summary>
static class StageMapModes
{
    const int Weaker = 12, Stronger = 8;

    /// <summary>Beginners see people on the way ahead. Those of their own strength would all stand on the first few steps.</summary>
    const int LeastRecord = 200;

    /// <summary>The same people for a day. A renewed list has the next draw.</summary>
    public static ArmyUserDataClass RequestOtherStageUser(RequestContext context)
    {
        var stored = State.Read<MapList>(context);
        bool isOver = stored.chosenAt.Length == 0 || stored.chosenAt.ToDateTime().AddDays(1) <= context.Now;
        return isOver ? RequestResetOtherStageUser(context) : List(context, stored);
    }

    public static ArmyUserDataClass RequestResetOtherStageUser(RequestContext context)
    {
        int draws = State.Read<MapList>(context).draws + 1, record = Math.Max(LeastRecord, context.Player.realMaxStageLevel);
        var list = new MapList { chosenAt = context.NowText, draws = draws };
        Citizen[] near = [.. context.Citizens.GetNearestTo(record).Where(citizen => context.Rivals.Find(citizen.UserNo) is null)
            .OrderBy(citizen => citizen.GetRandom(RandomSubject.StageMap, draws).Ratio)];
        IEnumerable<Citizen> weaker = near.Where(citizen => citizen.RecordStage >= record * 0.6f && citizen.RecordStage <= record).Take(Weaker);
        IEnumerable<Citizen> stronger = near.Where(citizen => citizen.RecordStage > record && citizen.RecordStage <= record * 1.3f).Take(Stronger);
        IEnumerable<Citizen> anyone = context.Citizens.GetNearestTo(record);
        list.people = [.. weaker.Concat(stronger).Concat(anyone).Distinct().Take(Weaker + Stronger).Select(citizen => new MapPerson { userNo = citizen.UserNo })];
        State.Write(context, list);
        return List(context, list);
    }

    public static ArmyUserUpdateDataClass RequestOtherStageUserUpdate(RequestContext context) => new()
    {
        armyUserList = [.. State.Read<MapList>(context).people.Select(person => new ArmyUserUpdateInfoClass { userNo = person.userNo, stage = context.Citizens.Find(person.userNo)!.Value.CurrentStage })],
    };

    public static string RequestOtherStageUserClearStageUpdate(RequestContext context, RequestArmyUserClearedStageDataClass request)
    {
        var list = State.Read<MapList>(context);
        foreach (RequestArmyUserClearedStageInfoClass counted in request.otherUsers ?? [])
            if (list.people.Find(person => person.userNo == counted.userNo) is { } person)
                person.clearedStages = counted.clearedStage;
        State.Write(context, list);
        return "OK";
    }

    public static WorldMapBattleFriendListClass RequestWorldMapBattleFriendList(RequestContext context, RequestWorldMapBattleFriendListClass request) => new()
    {
        userSaveDataList = [.. (request.userNoList ?? []).Select(no => PvpModes.GetUserInfo(context, new() { userNo = no }))],
    };

    static ArmyUserDataClass List(RequestContext context, MapList list) => new()
    {
        loadedStageUserDataTime = list.chosenAt,
        armyUserList = [.. list.people.Select(person => Marker(new(context, context.Citizens.Find(person.userNo)!.Value), person.clearedStages))],
    };

    static ArmyUserInfoClass Marker(CitizenProfile person, int clearedStages) => new()
    {
        userNo = person.Citizen.UserNo,
        userID = "",
        nickname = person.Citizen.Nickname,
        portrait = person.Citizen.Portrait,
        badgeLevel = (int)person.Badge,
        realMaxStage = person.Citizen.RecordStage,
        stage = person.Citizen.CurrentStage,
        clearedStageCount = clearedStages,
    };
}

/// <summary>Who stands on a player's stage map.</summary>
sealed class MapList
{
    public string chosenAt = "";
    public int draws;
    public List<MapPerson> people = [];
}

sealed class MapPerson
{
    public int userNo, clearedStages;
}
