namespace Harborbite.Online.Legacy;

/// <summary>The requests of the older user server.</summary>
public enum ClientMessage
{
    MSG_C_LOGIN = 1, MSG_C_SAVE, MSG_C_COMBO_COUNT, MSG_C_EVENT, MSG_C_MY_EVENT, MSG_C_UPDATE_MY_EVENT, MSG_C_QUERY_MY_EVENT_RANK,
    MSG_C_GET_EVENT_REWARD, MSG_C_LINK_FACEBOOK, MSG_C_QUERY_SAVE, MSG_C_MODIFY_NAME, MSG_C_DEL_USER, MSG_C_GET_GIFT, MSG_C_ADD_GIFT,
    MSG_C_DEL_GIFT, MSG_C_DEL_MUL_GIFT, MSG_C_QUERY_FRIEND_SCORE, MSG_C_UPDATE_SCORE, MSG_C_UPDATE_COOKINGLEVEL,
    MSG_C_UPDATE_FACEBOOK_PHOTO, MSG_C_QUERY_PHOTO, MSG_C_LOG,
}

/// <summary>Its answers.</summary>
public enum ServerMessage
{
    MSG_S_REGISTER = 101, MSG_S_LOGIN, MSG_S_SAVE, MSG_S_COMBO_COUNT, MSG_S_EVENT, MSG_S_MY_EVENT, MSG_S_UPDATE_MY_EVENT,
    MSG_S_QUERY_MY_EVENT_RANK, MSG_S_GET_EVENT_REWARD, MSG_S_LINK_FACEBOOK, MSG_S_QUERY_SAVE, MSG_S_MODIFY_NAME, MSG_S_DEL_USER,
    MSG_S_GET_GIFT, MSG_S_DEL_GIFT, MSG_S_DEL_MUL_GIFT, MSG_S_QUERY_FRIEND_SCORE, MSG_S_UPDATE_SCORE, MSG_S_UPDATE_COOKINGLEVEL,
    MSG_S_UPDATE_FACEBOOK_PHOTO, MSG_S_QUERY_PHOTO, MSG_S_LOG, MSG_ERROR = 404,
}

/// <summary>Its errors.</summary>
public enum ServerError
{
    TM_ERROR_MESSAGE = 1, TM_ERROR_DB_DATA, TM_ERROR_SEND_DATA, TM_ERROR_MYSQL_CONN, TM_ERROR_DB_EMPTY, TM_ERROR_UNKNOW
}

/// <summary>The operating systems that it tells apart.</summary>
public enum EOS { E_InVaild, E_iOS, E_Android, E_Other }

/// <summary>An event that it runs.</summary>
public sealed record ServerEvent(int ID, int ActType, int Flag, int Status, string? StartDate, string? EndDate);

/// <summary>An event that the player has finished; the rank is 0 until the server has worked it out.</summary>
public sealed record MyEvent(int EventID, int Rank, int ActType, int CompletedCount, int CookingLevel);

/// <summary>One row of an event's ranking.</summary>
public sealed record DispRankInf(int GameID, string? Name, int Count, int CookingLevel, string? FacebookID);

/// <summary>The ranking of the player's event.</summary>
public sealed class EventRankInf
{
    public int EventID { get; set; }

    public List<DispRankInf> RankInf { get; } = [];
}
