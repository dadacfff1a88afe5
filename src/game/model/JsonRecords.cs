using korvo.BaseLogic;
using korvo.Logic.QLN;

[assembly: JsonRecords(typeof(QLNActionBase), typeof(PreconditionBase), typeof(Card))]
