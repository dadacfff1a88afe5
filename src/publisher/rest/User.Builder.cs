/*
 * Collects the values of a User, checks them and hands the finished object out. A builder starts
 * empty or from a server reply, and its chained setters each replace the held User with a changed
 * copy through Keep. Validate looks at the state reached by then, and Create returns it. User has
 * only private setters and a private constructor, which this class can use because it is nested in
 * User.
 */
namespace BelmoraNet.RestApi;

public sealed partial record User
{
    public sealed class Builder : Builder<User>
    {
        /// <summary>
        /// Both limits are included: a login name of 5 or 50 characters passes, one of 4 or 51
        /// doesn't.
        /// </summary>
        public const int kLoginNameMinimalLength = 5, kLoginNameMaximalLength = 50, kNameMinimalLength = 5, kNameMaximalLength = 80;
        public const string kLoginNameForbbidenCharacters = "()#|@^*%§!?:;.,$~";

        /// <summary>
        /// The state of the builder. The object itself isn't changed after it is made; setters put
        /// another one in its place. Until they do, texts, dates and lists are null and the numbers
        /// are -1.
        /// </summary>
        User user = new();

        public Builder() { }

        /// <summary>An empty text, a date that is none and a language or gender that we don't know count as not known.</summary>
        public Builder(ApiGetUserDetailsResponse raw)
        {
            // A reply without data or without a user falls back to the defaults of ApiUser. The
            // builder then holds UserId 0 and EmailValid false, where an empty builder has -1 and
            // null.
            var read = raw.data?.user ?? new();
            // Password, Newsletter, SendSignUpEmail and Wc stay null, since ApiUser has no such
            // values. Features are copied into a new array, and the other lists are converted item
            // by item. A list that the server left out stays null, which keeps "not asked for"
            // apart from "none".
            user = new()
            {
                UserId         = read.user_id,
                LoginName      = Filled(read.login_name),
                Name           = Filled(read.name),
                Email          = Filled(read.email),
                Avatar         = Filled(read.avatar),
                Country        = Filled(read.country),
                Zipcode        = Filled(read.zipcode),
                TimeZone       = Filled(read.time_zone),
                Language       = Wire.Member<UserLanguages>(read.language),
                Gender         = Wire.Member<UserGender>(read.gender),
                Birthday       = Wire.Date(read.birthday),
                JoinDate       = Wire.Date(read.join_date),
                LastVisit      = Wire.Date(read.last_visit),
                EmailValid     = read.email_valid,
                Validated      = read.validated,
                Coppa          = read.coppa,
                PostedMsgCount = read.posted_msg_count,
                LastPostId     = read.last_post_id,
                Features       = read.features?.ToArray(),
                Boardgames     = read.boardgames.Map(g => new BoardGame(g.code, g.name, Wire.Date(g.registered_date))),
                Onlinegames    = read.onlinegames.Map(g => new OnlineGame(g.game, g.nbgames, g.karma, g.rankscore, g.rank, Wire.Date(g.lastgame), g.variant)),
                Partners       = read.partners.Map(p => new Partner(p.partner_id, p.partner_user_id, Wire.Date(p.created_at))),
            };

            static string? Filled(string? text) => text == "" ? null : text;
        }

        /// <summary>
        /// The getters show the current state, including changes by setters already called. They
        /// need the prefix because the setters below have the plain names, and C# allows no
        /// property and method of the same name in one class.
        /// </summary>
        public string? GetEmail                          => user.Email;
        public string? GetLoginName                      => user.LoginName;
        public string? GetPassword                       => user.Password;
        public string? GetName                           => user.Name;
        public UserGender? GetGender                     => user.Gender;
        public DateTime? GetBirthday                     => user.Birthday;
        public string? GetZipcode                        => user.Zipcode;
        public string? GetCountry                        => user.Country;
        public UserLanguages? GetLanguage                => user.Language;
        public string? GetTimeZone                       => user.TimeZone;
        public bool? GetCoppa                            => user.Coppa;
        public bool? GetNewsletter                       => user.Newsletter;
        public string? GetAvatar                         => user.Avatar;
        public bool? GetSendSignUpEmail                  => user.SendSignUpEmail;
        public string? GetWC                             => user.Wc;
        public int GetUserId                             => user.UserId;
        public bool? GetEmailValid                       => user.EmailValid;
        public int GetPostedMsgCount                     => user.PostedMsgCount;
        public int GetLastPostId                         => user.LastPostId;
        public bool? GetValidated                        => user.Validated;
        public DateTime? GetJoinDate                     => user.JoinDate;
        public DateTime? GetLastVisit                    => user.LastVisit;
        public IReadOnlyList<string>? GetFeatures        => user.Features;
        /// <summary>
        /// Singular in name, but gives the whole list, or null if it isn't known.
        /// </summary>
        public IReadOnlyList<BoardGame>? GetBoardGame    => user.Boardgames;
        public IReadOnlyList<OnlineGame>? GetOnlineGames => user.Onlinegames;
        public IReadOnlyList<Partner>? GetPartners       => user.Partners;

        /// <summary>
        /// Each setter returns this same builder, so calls can be chained, and of two calls for one
        /// value the last wins. Nothing is checked here; that waits for Validate.
        /// </summary>
        public Builder Email(string? value)                          => Keep(user with { Email = value });
        public Builder LoginName(string? value)                      => Keep(user with { LoginName = value });
        public Builder Password(string? value)                       => Keep(user with { Password = value });
        public Builder Name(string? value)                           => Keep(user with { Name = value });
        public Builder Gender(UserGender? value)                     => Keep(user with { Gender = value });
        public Builder Birthday(DateTime? value)                     => Keep(user with { Birthday = value });
        public Builder Zipcode(string? value)                        => Keep(user with { Zipcode = value });
        public Builder Country(string? value)                        => Keep(user with { Country = value });
        public Builder Language(UserLanguages? value)                => Keep(user with { Language = value });
        public Builder TimeZone(string? value)                       => Keep(user with { TimeZone = value });
        public Builder Coppa(bool? value)                            => Keep(user with { Coppa = value });
        public Builder Newsletter(bool? value)                       => Keep(user with { Newsletter = value });
        public Builder Avatar(string? value)                         => Keep(user with { Avatar = value });
        public Builder SendSignUpEmail(bool? value)                  => Keep(user with { SendSignUpEmail = value });
        public Builder WC(string? value)                             => Keep(user with { Wc = value });
        public Builder UserId(int value)                             => Keep(user with { UserId = value });
        public Builder EmailValid(bool? value)                       => Keep(user with { EmailValid = value });
        /// <summary>
        /// Sets PostedMsgCount, the value that GetPostedMsgCount reads, in spite of the shorter
        /// name.
        /// </summary>
        public Builder PostMsgCount(int value)                       => Keep(user with { PostedMsgCount = value });
        public Builder LastPostId(int value)                         => Keep(user with { LastPostId = value });
        /// <summary>
        /// This setter and the two after it take no null, so a value once set can be replaced but
        /// not cleared through them.
        /// </summary>
        public Builder Validated(bool value)                         => Keep(user with { Validated = value });
        public Builder JoinDate(DateTime value)                      => Keep(user with { JoinDate = value });
        public Builder LastVisit(DateTime value)                     => Keep(user with { LastVisit = value });
        /// <summary>
        /// The list setters keep the caller's list itself and make no copy. If the caller changes
        /// that list later, the user built from it shows the change.
        /// </summary>
        public Builder Features(IReadOnlyList<string>? value)        => Keep(user with { Features = value });
        public Builder BoardGames(IReadOnlyList<BoardGame>? value)   => Keep(user with { Boardgames = value });
        public Builder OnlineGames(IReadOnlyList<OnlineGame>? value) => Keep(user with { Onlinegames = value });
        public Builder Partners(IReadOnlyList<Partner>? value)       => Keep(user with { Partners = value });

        /// <summary>
        /// Returns null, not an empty list, when there is nothing to complain about. Only LoginName
        /// and Name have rules, and all of their errors are gathered instead of stopping at the
        /// first. "a#b" therefore gives two: too short, and a forbidden character.
        /// GetUserDetailsEndpoint builds with mustValidate set to false, as its values come from
        /// the server.
        /// </summary>
        public override IReadOnlyList<BuilderErrors>? Validate()
        {
            List<BuilderErrors> errors = [];
            CheckLength("LoginName", user.LoginName, kLoginNameMinimalLength, kLoginNameMaximalLength);
            // Adds one error however many characters are forbidden. "john.doe" fails because of
            // the dot, while "john_doe" passes.
            if (user.LoginName?.Any(kLoginNameForbbidenCharacters.Contains) == true)
                errors.Add(new("LoginName", $"User LoginName cannot contain any character in the following set : '{kLoginNameForbbidenCharacters}'"));
            CheckLength("Name", user.Name, kNameMinimalLength, kNameMaximalLength);
            return errors.Count > 0 ? errors : null;

            void CheckLength(string field, string? text, int least, int most)
            {
                // A null text passes, because comparing a null length with a number is false
                // either way. So a name that isn't set is no error, but one that is set must fit.
                if (text?.Length < least || text?.Length > most)
                    errors.Add(new(field, $"User {field} length must be not be less than {least} characters and more than {most} characters"));
            }
        }

        /// <summary>
        /// Hands out the held object without a copy. Setters called afterwards don't alter it,
        /// because Keep swaps the builder's reference only.
        /// </summary>
        protected override User Create() => user;

        /// <summary>
        /// Expects a copy made by "with", which carries over all other values. That copy is
        /// shallow, so old and new user share their lists.
        /// </summary>
        Builder Keep(User changed)
        {
            user = changed;
            return this;
        }
    }
}
