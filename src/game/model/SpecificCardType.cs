/*
 * Numbers the cards in one unbroken run from 0, grouped by kind, so that an id can serve directly
 * as an index. The prefix of a name gives its group: S_, W_, V_, O_ or T_. The explicit number
 * that opens each row fixes the ids after it, and moving a name changes which table entry it
 * stands for.
 */
namespace korvo.Logic.QLN;

/// <summary>A card's id, which is also its place in the card table.</summary>
public enum SpecificCardType
{
    // Summer visitors
    S_Surveyor = 0, S_Broker, S_WineCritic, S_Blacksmith, S_Contractor,
    S_TourGuide = 5, S_NoviceGuide, S_UncertifiedBroker, S_Planter, S_Buyer,
    S_Landscaper = 10, S_Architect, S_UncertifiedArchitect, S_Patron, S_Auctioneer,
    S_Entertainer = 15, S_Vendor, S_Handyman, S_Horticulturist, S_Peddler,
    S_Banker = 20, S_Overseer, S_Sharecropper, S_Grower, S_Negotiator,
    S_Cultivator = 25, S_Homesteader, S_Planner, S_Agriculturist, S_Swindler,
    S_Producer = 30, S_Organizer, S_Sponsor, S_Artisan, S_Stonemason,
    S_VolunteerCrew = 35, S_WeddingParty,

    // Winter visitors
    W_Merchant = 37, W_Crusher, W_Judge,
    W_Oenologist = 40, W_Marketer, W_CrushExpert, W_UncertifiedTeacher, W_Teacher,
    W_Benefactor = 45, W_Assessor, W_Queen, W_Harvester, W_Professor,
    W_MasterVintner = 50, W_UncertifiedOenologist, W_Promoter, W_Mentor, W_HarvestExpert,
    W_Innkeeper = 55, W_JackOfAllTrades, W_Politician, W_Supervisor, W_Scholar,
    W_Reaper = 60, W_Motivator, W_Bottler, W_Craftsman, W_Exporter,
    W_Laborer = 65, W_Designer, W_Governess, W_Manager, W_Zymologist,
    W_Noble = 70, W_Governor, W_Taster, W_Caravan, W_GuestSpeaker,

    // Vines
    V_Sangiovese = 75, V_Malvasia, V_Pinot, V_Syrah, V_Trebbiano,
    V_Merlot = 80, V_SauvignonBlanc, V_CabernetSauvignon, V_Chardonnay,

    // Wine orders: the wines asked for (Re red, W white, B blush, Sp sparkling), then points (S) and residual payment (R)
    O_9Sp_5S_2R = 84,
    /// <summary>
    /// A kind named twice asks for separate wines: O_4Re_3Re_2Re_4S_1R, id 89, wants reds of 4, 3
    /// and 2 for 4 points and 1 residual payment.
    /// </summary>
    O_6Re_6W_5S_2R = 85, O_7Sp_4S_1R, O_1Re_3W_2S_1R, O_7Re_6Re_5S_2R, O_4Re_3Re_2Re_4S_1R,
    O_7W_6W_5S_2R = 90, O_4W_7Sp_6S_2R, O_5R_2S_1R, O_5W_2S_1R, O_2W_8Sp_6S_2R,
    O_3W_7Sp_6S_2R = 95, O_4Re_3Re_3S_1R, O_6B_5B_6S_2R, O_4W_3W_3S_1R, O_8Re_4S_1R,
    O_3Re_5W_4S_1R = 100, O_5Re_3W_4S_1R, O_2Re_3W_2S_1R, O_4Re_2W_3S_1R, O_8W_4S_1R,
    O_3Re_7B_5S_2R = 105, O_6W_3S_1R, O_3W_8Sp_6S_2R, O_2Re_4W_3S_1R, O_2Re_2W_5B_5S_2R,
    O_6B_3S_1R = 110, O_3W_7B_5S_2R, O_6Re_3S_1R, O_3Re_1W_2S_1R, O_4W_3W_2W_4S_1R,
    O_8B_4S_1R = 115, O_3Re_3W_3S_1R, O_4B_2S_1R, O_4Re_4B_4S_1R, O_4W_4B_4S_1R,

    // Cards that a computer player may not see
    V_Unknown = 120, S_Unknown, O_Unknown, W_Unknown,
    /// <summary>
    /// One number in two roles: the count of the ids 0 to 123, the four unknown cards among them,
    /// and the id of T_Unknown. Code that prints the value 124 cannot rely on which name appears.
    /// </summary>
    STANDARD_COUNT = 124, T_Unknown = 124,

    // Structures of the expansion
    T_WinePress = 125, T_WineCave, T_Cask, T_WineBar, T_Shop,
    T_TradingPost = 130, T_School, T_Ristorante, T_GuestHouse, T_Cafe,
    T_LabelFactory = 135, T_Mixer, T_Aqueduct, T_Patio, T_Mercado,
    T_Studio = 140, T_Barn, T_Academy, T_Gazebo, T_Workshop,
    T_Veranda = 145, T_WineParlor, T_HarvestMachine, T_FermentationTank, T_Charmat,
    T_Inn = 150, T_TapRoom, T_Tavern, T_BanquetHall, T_Penthouse,
    T_Fountain = 155, T_Distiller, T_Storehouse, T_Statue, T_Dock,
    T_Silo = 160,

    /// <summary>
    /// Counts the ids 0 to 160, so it has to grow with each structure added after T_Silo.
    /// </summary>
    LORVANE_COUNT = 161,
    /// <summary>
    /// Lies outside the table, so test for it before using an id as an index.
    /// </summary>
    NONE = 162,
}
