// Icons that stand in running text, as high as a line, with their number beside them. A number before the icon counts it, one behind it is a value.
import {at,num,L} from './kit.mjs';import {icons} from './icons.mjs';
const ink='{text}',size=51,line=51;
const digit=(x,n)=>num(x,line,n,size,ink),ic=(k,x)=>at(x,0,icons[k].replaceAll('currentColor',ink)),plus=x=>L(`M${x-8} 35H${x+8}M${x} 27V43`,6.5,ink);
const alone=k=>[64,()=>ic(k,0)];
const amount=(n,k)=>[90,()=>digit(16,n)+ic(k,28)];
const value=(k,n)=>[86,()=>ic(k,-4)+digit(70,n)];
const more=(k,n)=>n?[110,()=>plus(10)+digit(36,n)+ic(k,48)]:[82,()=>plus(10)+ic(k,18)];
export const textIcons={
 ...Object.fromEntries([1,2,3,4,5,6,7,8,9].map(n=>[n+'L',amount(n,'coin')])),
 ...Object.fromEntries([0,1,2,3,4].map(n=>[n+'VP',amount(n,'victory-point')])),
 DrawWVC:more('winter-visitor'),DrawWOC:more('order'),DrawWC:more('vine'),DrawSVC:more('summer-visitor'),
 Worker:alone('worker'),WC:alone('vine'),WVC:alone('winter-visitor'),WOC:alone('order'),SVC:alone('summer-visitor'),AnyCard:alone('any-card'),
 Rooster:alone('rooster'),WineAny:[46,()=>ic('wine-any',-9)],TO1L:more('income',1),TO2L:more('income',2),
 '1GrapeAny':value('grape-any',1),'1GrapeRed':value('grape-red',1),'1GrapeWhite':value('grape-white',1),
 GrapeAny:alone('grape-any'),GrapeRed:alone('grape-red'),GrapeWhite:alone('grape-white'),Influence:alone('star')};
