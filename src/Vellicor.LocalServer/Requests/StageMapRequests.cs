namespace Vellicor.LocalServer;

/// <summary>Answers requests about the simulated players whom the player meets on the stage map.</summary>
static class StageMapRequests
{
    /// <summary>The number of simulated players on the map whose highest stage is at most the player's.</summary>
    const int WeakerCitizens = 12;

    /// <summary>The number of simulated players on the map whose highest stage is above the player's.</summary>
    const int StrongerCitizens = CommonDefinition.STAGE_OTHER_USER_COUNT - WeakerCitizens;

    const float MinStageRatio = 0.6f;
    const float MaxStageRatio = 1.3f;

    /// <summary>
    /// The simulated players on the map are chosen for a player who has cleared at least this stage. For a beginner's own highest stage, all of them would
    /// stand on the first few stages.
    /// </summary>
    const int MinPlayerStage = 200;

    /// <summary>The time after which every simulated player has cleared enough stages for a gift.</summary>
    static readonly TimeSpan timeForGift = TimeSpan.FromHours(2);

    /// <summary>
    /// The simulated players on the map, who stay the same for a day. The stages that they have cleared while the game was closed count towards their gifts.
    /// </summary>
    public static ArmyUserDataClass GetCitizensOnMap(RequestContext context)
    {
        var mapList = State.Read<MapList>(context);
        bool isOutdated = mapList.chosenAt.Length == 0 || mapList.chosenAt.ToDateTime().AddHours(CommonDefinition.STAGE_OTHER_USER_HOUR) <= context.Now;
        // After a short break, new simulated players would have no gifts yet, and those of the present ones would be lost. The game gives the player these gifts
        // before it requests new simulated players.
        bool wouldLoseGifts = mapList.people.Count > 0 && GetUncountedTime(context, mapList) < timeForGift;
        if (isOutdated && !wouldLoseGifts)
            return ReplaceCitizensOnMap(context);

        foreach (MapCitizen mapCitizen in mapList.people)
            mapCitizen.clearedStages += FindCitizen(context, mapCitizen).GetClimbedStages(GetUncountedTime(context, mapList));
        mapList.countedUntil = context.NowText;
        State.Write(context, mapList);
        return CreateAnswer(context, mapList);
    }

    /// <summary>
    /// Chooses new simulated players for the map. They have climbed for as long as the player hasn't seen the map, so he finds gifts even if he only comes once
    /// a day. Those who are chosen again keep the stages that they have already cleared, because the game only gives the player the gifts of those who leave.
    /// </summary>
    public static ArmyUserDataClass ReplaceCitizensOnMap(RequestContext context)
    {
        var previousList = State.Read<MapList>(context);
        TimeSpan uncountedTime = GetUncountedTime(context, previousList);
        int choiceNumber = previousList.draws + 1;
        var mapList = new MapList
        {
            chosenAt = context.NowText,
            countedUntil = context.NowText,
            draws = choiceNumber,
            people =
            [
                .. ChooseCitizens(context, choiceNumber)
                    .Select(citizen => new MapCitizen { userNo = citizen.UserNo, clearedStages = GetStagesForNextGift(citizen) }),
            ],
        };
        State.Write(context, mapList);
        return CreateAnswer(context, mapList);

        int GetStagesForNextGift(Citizen citizen)
        {
            MapCitizen? sameCitizen = previousList.people.Find(mapCitizen => mapCitizen.userNo == citizen.UserNo);
            int countedStages = sameCitizen?.clearedStages ?? 0;
            return countedStages + citizen.GetClimbedStages(uncountedTime);
        }
    }

    /// <summary>The time since the cleared stages were last counted. It is zero for the first list, and for lists that older versions have stored.</summary>
    static TimeSpan GetUncountedTime(RequestContext context, MapList mapList) =>
        mapList.countedUntil.Length == 0 ? TimeSpan.Zero : context.Now - mapList.countedUntil.ToDateTime();

    static Citizen FindCitizen(RequestContext context, MapCitizen mapCitizen) => context.Citizens.Find(mapCitizen.userNo)!.Value;

    static IEnumerable<Citizen> ChooseCitizens(RequestContext context, int choiceNumber)
    {
        int playerHighestStage = Math.Max(MinPlayerStage, context.Player.realMaxStageLevel);
        Citizen[] shuffledCandidates =
        [
            .. context.Citizens.GetNearestTo(playerHighestStage).Where(citizen => context.Rivals.Find(citizen.UserNo) is null)
                .OrderBy(citizen => citizen.GetRandom(RandomSubject.StageMap, choiceNumber).GetFloat()),
        ];
        IEnumerable<Citizen> weaker = shuffledCandidates.Where(IsSlightlyWeaker).Take(WeakerCitizens);
        IEnumerable<Citizen> stronger = shuffledCandidates.Where(IsSlightlyStronger).Take(StrongerCitizens);
        // If too few simulated players have cleared about as many stages as the player, the map is filled with those who come nearest to that.
        IEnumerable<Citizen> substitutesIncludingRivals = context.Citizens.GetNearestTo(playerHighestStage);
        return weaker.Concat(stronger).Concat(substitutesIncludingRivals).Distinct().Take(WeakerCitizens + StrongerCitizens);

        bool IsSlightlyWeaker(Citizen citizen) => citizen.HighestStage >= playerHighestStage * MinStageRatio && citizen.HighestStage <= playerHighestStage;
        bool IsSlightlyStronger(Citizen citizen) => citizen.HighestStage > playerHighestStage && citizen.HighestStage <= playerHighestStage * MaxStageRatio;
    }

    /// <summary>The present stages of the simulated players on the map.</summary>
    public static ArmyUserUpdateDataClass GetStagesOfCitizensOnMap(RequestContext context) => new()
    {
        armyUserList = [.. State.Read<MapList>(context).people.Select(mapCitizen => new ArmyUserUpdateInfoClass
        {
            userNo = mapCitizen.userNo,
            stage = FindCitizen(context, mapCitizen).CurrentStage,
        })],
    };

    /// <summary>
    /// Stores how many stages each simulated player on the map has cleared since the last gift. After a certain number of stages, the player finds a gift from
    /// this person on the map. The game counts the stages, and sends their number.
    /// </summary>
    public static string StoreClearedStages(RequestContext context, RequestArmyUserClearedStageDataClass request)
    {
        var mapList = State.Read<MapList>(context);
        foreach (RequestArmyUserClearedStageInfoClass entry in request.otherUsers ?? [])
        {
            int stagesClearedByCitizen = entry.clearedStage;
            MapCitizen? citizen = mapList.people.Find(mapCitizen => mapCitizen.userNo == entry.userNo);
            if (citizen is not null)
                citizen.clearedStages = stagesClearedByCitizen;
        }
        mapList.countedUntil = context.NowText;
        State.Write(context, mapList);
        return "OK";
    }

    /// <summary>The saves of the players whose user numbers the request contains, in the same order.</summary>
    public static WorldMapBattleFriendListClass GetSavesOfCompanions(RequestContext context, RequestWorldMapBattleFriendListClass request) => new()
    {
        userSaveDataList = PvpRequests.GetTeams(context, request.userNoList ?? []),
    };

    static ArmyUserDataClass CreateAnswer(RequestContext context, MapList mapList) => new()
    {
        loadedStageUserDataTime = mapList.chosenAt,
        armyUserList = [.. mapList.people.Select(mapCitizen => CreateMapUser(context, mapCitizen))],
    };

    static ArmyUserInfoClass CreateMapUser(RequestContext context, MapCitizen mapCitizen)
    {
        Citizen citizen = FindCitizen(context, mapCitizen);
        return new()
        {
            userNo = citizen.UserNo,
            userID = "",
            nickname = citizen.Nickname,
            portrait = citizen.Portrait,
            badgeLevel = (int)new CitizenProfile(context, citizen).Badge,
            realMaxStage = citizen.HighestStage,
            stage = citizen.CurrentStage,
            clearedStageCount = mapCitizen.clearedStages,
        };
    }
}

/// <summary>The simulated players on a player's stage map. The database knows the class and its fields by their names.</summary>
sealed class MapList
{
    /// <summary>When the simulated players on the map were chosen.</summary>
    public string chosenAt = "";

    /// <summary>The time up to which <see cref="MapCitizen.clearedStages"/> contains the stages that the simulated players have cleared.</summary>
    public string countedUntil = "";

    /// <summary>
    /// How many times simulated players were chosen for the player's map. The random choice depends on this number, so it is different each time.
    /// </summary>
    public int draws;

    public List<MapCitizen> people = [];
}

sealed class MapCitizen
{
    public int userNo;

    /// <summary>
    /// How many stages the simulated player has cleared since this person's last gift to the player. After a certain number, the next gift is ready.
    /// </summary>
    public int clearedStages;
}
