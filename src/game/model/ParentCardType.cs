namespace korvo.Logic.QLN;

/// <summary>The mama (M) and papa (P) cards that a player starts with.</summary>
public enum ParentCardType
{
    M_Orvita = 0, M_Bellune, M_Cyrrha, M_Dovenne, M_Elsmere, M_Fennic,
    M_Galtha = 6, M_Hessaly, M_Ivrene, M_Tressaly, M_Kestane, M_Lurienne,
    M_Sabrelle = 12, M_Wistane, M_Ottilane, M_Pellandre, M_Quorelle, M_Rusmira,

    P_Sorvin = 18, P_Tobrec, P_Ulmarth, P_Varrick, P_Wendrel, P_Xandor,
    P_Yorvath = 24, P_Zebrand, P_Aldreth, P_Brosk, P_Corvane, P_Dunmore,
    P_Elbrand = 30, P_Fendrick, P_Garrow, P_Holbeck, P_Istvarn, P_Jaskel,

    NONE = 36,
}
