// Written by drawings/draw.ts from its drawing: what is changed here is lost.
import * as Accessibility from './Accessibility'
import * as AddIcon from './AddIcon'
import * as Alien from './Alien'
import * as AllSectorsIcon from './AllSectorsIcon'
import * as AnnouncementIcon from './AnnouncementIcon'
import * as Apple from './Apple'
import * as Archive from './Archive'
import * as ArrowBottom from './ArrowBottom'
import * as ArrowBoxLeft from './ArrowBoxLeft'
import * as ArrowCornerDownRight from './ArrowCornerDownRight'
import * as ArrowDownIcon from './ArrowDownIcon'
import * as ArrowLeft from './ArrowLeft'
import * as ArrowOutOfBox from './ArrowOutOfBox'
import * as ArrowOutOfBoxModified from './ArrowOutOfBoxModified'
import * as ArrowRight from './ArrowRight'
import * as ArrowRotateClockwise from './ArrowRotateClockwise'
import * as ArrowRotateCounterClockwise from './ArrowRotateCounterClockwise'
import * as ArrowShareRight from './ArrowShareRight'
import * as ArrowsDiagonalIn from './ArrowsDiagonalIn'
import * as ArrowsDiagonalOut from './ArrowsDiagonalOut'
import * as ArrowTop from './ArrowTop'
import * as ArrowTopCircle from './ArrowTopCircle'
import * as ArrowTopRight from './ArrowTopRight'
import * as ArticleIcon from './ArticleIcon'
import * as At from './At'
import * as Atom from './Atom'
import * as Bed from './Bed'
import * as Bell from './Bell'
import * as Bell2 from './Bell2'
import * as Bell2Off from './Bell2Off'
import * as BellPlus from './BellPlus'
import * as Bookmark from './Bookmark'
import * as BookmarkDeleteLarge from './BookmarkDeleteLarge'
import * as BowlIcon from './BowlIcon'
import * as BrandStoryIcon from './BrandStoryIcon'
import * as Briefcase from './Briefcase'
import * as Bubble from './Bubble'
import * as BubbleInfo from './BubbleInfo'
import * as BubbleQuestion from './BubbleQuestion'
import * as Bubbles from './Bubbles'
import * as BulletList from './BulletList'
import * as Calendar from './Calendar'
import * as CalendarAddIcon from './CalendarAddIcon'
import * as CalendarClock from './CalendarClock'
import * as CalendarDays from './CalendarDays'
import * as Camera from './Camera'
import * as CameraRIcon from './CameraRIcon'
import * as CancelIcon from './CancelIcon'
import * as Car from './Car'
import * as CC from './CC'
import * as Celebrate from './Celebrate'
import * as ChainLink from './ChainLink'
import * as Check from './Check'
import * as CheckThick from './CheckThick'
import * as ChevronBottom from './ChevronBottom'
import * as ChevronLeft from './ChevronLeft'
import * as ChevronLeftRIcon from './ChevronLeftRIcon'
import * as ChevronRight from './ChevronRight'
import * as ChevronRightRIcon from './ChevronRightRIcon'
import * as ChevronTop from './ChevronTop'
import * as ChevronTopBottom from './ChevronTopBottom'
import * as CircleBanSign from './CircleBanSign'
import * as CircleCheck from './CircleCheck'
import * as CircleInfo from './CircleInfo'
import * as CirclePlus from './CirclePlus'
import * as CircleQuestion from './CircleQuestion'
import * as CircleX from './CircleX'
import * as Clipboard from './Clipboard'
import * as Clock from './Clock'
import * as ClockIcon from './ClockIcon'
import * as CodeBrackets from './CodeBrackets'
import * as CodeLines from './CodeLines'
import * as CogIcon from './CogIcon'
import * as Coins from './Coins'
import * as CollectionListIcon from './CollectionListIcon'
import * as ColorPalette from './ColorPalette'
import * as ComedyIcon from './ComedyIcon'
import * as Compass from './Compass'
import * as ComposeIcon2 from './ComposeIcon2'
import * as Contacts from './Contacts'
import * as CreatorSpotlightIcon from './CreatorSpotlightIcon'
import * as CreditCard from './CreditCard'
import * as CubeBoxIcon from './CubeBoxIcon'
import * as CustomHtmlIcon from './CustomHtmlIcon'
import * as DeleteIcon from './DeleteIcon'
import * as Document from './Document'
import * as DocumentIcon from './DocumentIcon'
import * as DoIcon from './DoIcon'
import * as DollarSign from './DollarSign'
import * as DonateIcon from './DonateIcon'
import * as DotGrid from './DotGrid'
import * as Download from './Download'
import * as Earth from './Earth'
import * as EditBig from './EditBig'
import * as EditorialHeroIcon from './EditorialHeroIcon'
import * as EducationIcon from './EducationIcon'
import * as EmojiArc from './EmojiArc'
import * as EmojiHeartEyes from './EmojiHeartEyes'
import * as EmojiSad from './EmojiSad'
import * as EmojiSmile from './EmojiSmile'
import * as Envelope from './Envelope'
import * as Explosion from './Explosion'
import * as Eye from './Eye'
import * as EyeSlash from './EyeSlash'
import * as FavoriteIcon from './FavoriteIcon'
import * as Filter from './Filter'
import * as FilterIcon from './FilterIcon'
import * as FilterMark from './FilterMark'
import * as FilterTimeline from './FilterTimeline'
import * as FinanceIcon from './FinanceIcon'
import * as FireIcon from './FireIcon'
import * as Flag from './Flag'
import * as Flame from './Flame'
import * as FloppyDisk from './FloppyDisk'
import * as Frame from './Frame'
import * as GameController from './GameController'
import * as Gem from './Gem'
import * as Globe from './Globe'
import * as GlobeIcon from './GlobeIcon'
import * as Group3 from './Group3'
import * as Growth from './Growth'
import * as HandIcon from './HandIcon'
import * as Hashtag from './Hashtag'
import * as HashtagIcon from './HashtagIcon'
import * as HashtagWide from './HashtagWide'
import * as Heart2 from './Heart2'
import * as Home from './Home'
import * as HomeOpen from './HomeOpen'
import * as HomeRIcon from './HomeRIcon'
import * as IconTemplate from './IconTemplate'
import * as Image from './Image'
import * as ImmersiveBookmarkIcon from './ImmersiveBookmarkIcon'
import * as ImmersiveCommentIcon from './ImmersiveCommentIcon'
import * as ImmersiveLikeIcon from './ImmersiveLikeIcon'
import * as ImmersiveShareIcon from './ImmersiveShareIcon'
import * as Inbox from './Inbox'
import * as InfoCircleIcon from './InfoCircleIcon'
import * as InfoIcon from './InfoIcon'
import * as JournalismIcon from './JournalismIcon'
import * as Key from './Key'
import * as KeyIcon from './KeyIcon'
import * as Lab from './Lab'
import * as Leaf from './Leaf'
import * as LinkRIcon from './LinkRIcon'
import * as ListMagnifyingGlass from './ListMagnifyingGlass'
import * as ListSparkle from './ListSparkle'
import * as Live from './Live'
import * as LiveNowIcon from './LiveNowIcon'
import * as LocationIcon from './LocationIcon'
import * as Lock from './Lock'
import * as LogoBarIcon from './LogoBarIcon'
import * as Macintosh from './Macintosh'
import * as MagnifyingGlass from './MagnifyingGlass'
import * as MagnifyingGlassIcon from './MagnifyingGlassIcon'
import * as MagnifyingGlassIcon2 from './MagnifyingGlassIcon2'
import * as MagnifyingGlassX from './MagnifyingGlassX'
import * as MediaMirvak from './MediaMirvak'
import * as Menu from './Menu'
import * as Message from './Message'
import * as Mic from './Mic'
import * as Microphone from './Microphone'
import * as MicSlash from './MicSlash'
import * as MinusIcon from './MinusIcon'
import * as MirvakAdd from './MirvakAdd'
import * as MirvakAiSearchGlyph from './MirvakAiSearchGlyph'
import * as MirvakAudioCallGlyph from './MirvakAudioCallGlyph'
import * as MirvakBack from './MirvakBack'
import * as MirvakBasket from './MirvakBasket'
import * as MirvakBasketFilled from './MirvakBasketFilled'
import * as MirvakCameraAddGlyph from './MirvakCameraAddGlyph'
import * as MirvakCameraGlyph from './MirvakCameraGlyph'
import * as MirvakClose from './MirvakClose'
import * as MirvakCommentsGlyph from './MirvakCommentsGlyph'
import * as MirvakGrid from './MirvakGrid'
import * as MirvakHeartGlyph from './MirvakHeartGlyph'
import * as MirvakLike from './MirvakLike'
import * as MirvakList from './MirvakList'
import * as MirvakMenu from './MirvakMenu'
import * as MirvakMicGlyph from './MirvakMicGlyph'
import * as MirvakRideGlyph from './MirvakRideGlyph'
import * as MirvakSavedGlyph from './MirvakSavedGlyph'
import * as MirvakSaveGlyph from './MirvakSaveGlyph'
import * as MirvakSend from './MirvakSend'
import * as MirvakSendGlyph from './MirvakSendGlyph'
import * as MirvakShareGlyph from './MirvakShareGlyph'
import * as MirvakShopFilled from './MirvakShopFilled'
import * as MirvakStarsGlyph from './MirvakStarsGlyph'
import * as MirvakSwap from './MirvakSwap'
import * as MirvakVideoCallGlyph from './MirvakVideoCallGlyph'
import * as MirvakVorn from './MirvakVorn'
import * as MirvakVornFilled from './MirvakVornFilled'
import * as Moon from './Moon'
import * as MoveDownIcon from './MoveDownIcon'
import * as MoveUpIcon from './MoveUpIcon'
import * as MusicIcon from './MusicIcon'
import * as MusicNote from './MusicNote'
import * as Mute from './Mute'
import * as Newspaper from './Newspaper'
import * as NotebookCheckIcon from './NotebookCheckIcon'
import * as OpenQuote from './OpenQuote'
import * as PageText from './PageText'
import * as PaintRoller from './PaintRoller'
import * as Paperclip from './Paperclip'
import * as PaperPlane from './PaperPlane'
import * as Pause from './Pause'
import * as Pencil from './Pencil'
import * as PencilLine from './PencilLine'
import * as PenIcon from './PenIcon'
import * as PeopleRemove2 from './PeopleRemove2'
import * as Person from './Person'
import * as PersonGroup from './PersonGroup'
import * as PersonPlus from './PersonPlus'
import * as PersonX from './PersonX'
import * as PictureStackIcon from './PictureStackIcon'
import * as Pin from './Pin'
import * as PinLocation from './PinLocation'
import * as Pizza from './Pizza'
import * as PlaceIcon from './PlaceIcon'
import * as Play from './Play'
import * as Playlist from './Playlist'
import * as PlusLarge from './PlusLarge'
import * as PlusSmall from './PlusSmall'
import * as PoliticsIcon from './PoliticsIcon'
import * as PreviewEyeIcon from './PreviewEyeIcon'
import * as ProductTabsIcon from './ProductTabsIcon'
import * as ProfileTabLikesIcon from './ProfileTabLikesIcon'
import * as ProfileTabRepostsIcon from './ProfileTabRepostsIcon'
import * as ProfileTabShopIcon from './ProfileTabShopIcon'
import * as QrCode from './QrCode'
import * as RectTallIcon from './RectTallIcon'
import * as RectWideIcon from './RectWideIcon'
import * as Repeat from './Repeat'
import * as RepeatAll from './RepeatAll'
import * as RepeatOne from './RepeatOne'
import * as Reply from './Reply'
import * as ReplyFilled from './ReplyFilled'
import * as ReportIcon from './ReportIcon'
import * as RepostsGlyph from './RepostsGlyph'
import * as RichTextIcon from './RichTextIcon'
import * as Rose from './Rose'
import * as SearchRIcon from './SearchRIcon'
import * as ServicesIcon from './ServicesIcon'
import * as SettingsGear2 from './SettingsGear2'
import * as SettingsSliderVertical from './SettingsSliderVertical'
import * as Shaka from './Shaka'
import * as Shapes from './Shapes'
import * as Share from './Share'
import * as ShareRIcon from './ShareRIcon'
import * as Shield from './Shield'
import * as ShieldCheck from './ShieldCheck'
import * as ShieldExclamation from './ShieldExclamation'
import * as ShoppingBag from './ShoppingBag'
import * as Shuffle from './Shuffle'
import * as SkipNext from './SkipNext'
import * as SkipPrevious from './SkipPrevious'
import * as SmilesIcon from './SmilesIcon'
import * as SocialFeedIcon from './SocialFeedIcon'
import * as SocialProofIcon from './SocialProofIcon'
import * as Sparkle from './Sparkle'
import * as SpeakerVolumeFull from './SpeakerVolumeFull'
import * as SquareArrowTopRight from './SquareArrowTopRight'
import * as SquareBehindSquare4 from './SquareBehindSquare4'
import * as SquareIcon from './SquareIcon'
import * as Star from './Star'
import * as StarterPack from './StarterPack'
import * as StatisticsIcon from './StatisticsIcon'
import * as Stitch from './Stitch'
import * as Stop from './Stop'
import * as StorefrontIcon from './StorefrontIcon'
import * as StoriesCarouselIcon from './StoriesCarouselIcon'
import * as StoryAddIcon from './StoryAddIcon'
import * as StoryAddOutlineIcon from './StoryAddOutlineIcon'
import * as StreamingLive from './StreamingLive'
import * as TargetIcon from './TargetIcon'
import * as TechIcon from './TechIcon'
import * as TextRIcon from './TextRIcon'
import * as TextSize from './TextSize'
import * as Ticket from './Ticket'
import * as TimesLarge from './TimesLarge'
import * as TinyChevronBottom from './TinyChevronBottom'
import * as Translate from './Translate'
import * as Trash from './Trash'
import * as Tree from './Tree'
import * as Trending2 from './Trending2'
import * as Trending3 from './Trending3'
import * as Trophy from './Trophy'
import * as UFO from './UFO'
import * as Unarchive from './Unarchive'
import * as UnhideIcon from './UnhideIcon'
import * as UserAddIcon from './UserAddIcon'
import * as UserCircle from './UserCircle'
import * as UserCircleIcon from './UserCircleIcon'
import * as UserGroupIcon from './UserGroupIcon'
import * as VideoClip from './VideoClip'
import * as ViewEye from './ViewEye'
import * as Wallet from './Wallet'
import * as Warning from './Warning'
import * as Window from './Window'
import * as Wrench from './Wrench'
import * as WrenchIcon from './WrenchIcon'
import * as WwwLink from './WwwLink'
import * as Zap from './Zap'

/** Every icon by name, for the design gallery alone: a screen imports just the icons that it shows. */
export const catalogue = {
  ...Accessibility,
  ...AddIcon,
  ...Alien,
  ...AllSectorsIcon,
  ...AnnouncementIcon,
  ...Apple,
  ...Archive,
  ...ArrowBottom,
  ...ArrowBoxLeft,
  ...ArrowCornerDownRight,
  ...ArrowDownIcon,
  ...ArrowLeft,
  ...ArrowOutOfBox,
  ...ArrowOutOfBoxModified,
  ...ArrowRight,
  ...ArrowRotateClockwise,
  ...ArrowRotateCounterClockwise,
  ...ArrowShareRight,
  ...ArrowTop,
  ...ArrowTopCircle,
  ...ArrowTopRight,
  ...ArrowsDiagonalIn,
  ...ArrowsDiagonalOut,
  ...ArticleIcon,
  ...At,
  ...Atom,
  ...Bed,
  ...Bell,
  ...Bell2,
  ...Bell2Off,
  ...BellPlus,
  ...Bookmark,
  ...BookmarkDeleteLarge,
  ...BowlIcon,
  ...BrandStoryIcon,
  ...Briefcase,
  ...Bubble,
  ...BubbleInfo,
  ...BubbleQuestion,
  ...Bubbles,
  ...BulletList,
  ...CC,
  ...Calendar,
  ...CalendarAddIcon,
  ...CalendarClock,
  ...CalendarDays,
  ...Camera,
  ...CameraRIcon,
  ...CancelIcon,
  ...Car,
  ...Celebrate,
  ...ChainLink,
  ...Check,
  ...CheckThick,
  ...ChevronBottom,
  ...ChevronLeft,
  ...ChevronLeftRIcon,
  ...ChevronRight,
  ...ChevronRightRIcon,
  ...ChevronTop,
  ...ChevronTopBottom,
  ...CircleBanSign,
  ...CircleCheck,
  ...CircleInfo,
  ...CirclePlus,
  ...CircleQuestion,
  ...CircleX,
  ...Clipboard,
  ...Clock,
  ...ClockIcon,
  ...CodeBrackets,
  ...CodeLines,
  ...CogIcon,
  ...Coins,
  ...CollectionListIcon,
  ...ColorPalette,
  ...ComedyIcon,
  ...Compass,
  ...ComposeIcon2,
  ...Contacts,
  ...CreatorSpotlightIcon,
  ...CreditCard,
  ...CubeBoxIcon,
  ...CustomHtmlIcon,
  ...DeleteIcon,
  ...DoIcon,
  ...Document,
  ...DocumentIcon,
  ...DollarSign,
  ...DonateIcon,
  ...DotGrid,
  ...Download,
  ...Earth,
  ...EditBig,
  ...EditorialHeroIcon,
  ...EducationIcon,
  ...EmojiArc,
  ...EmojiHeartEyes,
  ...EmojiSad,
  ...EmojiSmile,
  ...Envelope,
  ...Explosion,
  ...Eye,
  ...EyeSlash,
  ...FavoriteIcon,
  ...Filter,
  ...FilterIcon,
  ...FilterMark,
  ...FilterTimeline,
  ...FinanceIcon,
  ...FireIcon,
  ...Flag,
  ...Flame,
  ...FloppyDisk,
  ...Frame,
  ...GameController,
  ...Gem,
  ...Globe,
  ...GlobeIcon,
  ...Group3,
  ...Growth,
  ...HandIcon,
  ...Hashtag,
  ...HashtagIcon,
  ...HashtagWide,
  ...Heart2,
  ...Home,
  ...HomeOpen,
  ...HomeRIcon,
  ...IconTemplate,
  ...Image,
  ...ImmersiveBookmarkIcon,
  ...ImmersiveCommentIcon,
  ...ImmersiveLikeIcon,
  ...ImmersiveShareIcon,
  ...Inbox,
  ...InfoCircleIcon,
  ...InfoIcon,
  ...JournalismIcon,
  ...Key,
  ...KeyIcon,
  ...Lab,
  ...Leaf,
  ...LinkRIcon,
  ...ListMagnifyingGlass,
  ...ListSparkle,
  ...Live,
  ...LiveNowIcon,
  ...LocationIcon,
  ...Lock,
  ...LogoBarIcon,
  ...Macintosh,
  ...MagnifyingGlass,
  ...MagnifyingGlassIcon,
  ...MagnifyingGlassIcon2,
  ...MagnifyingGlassX,
  ...MediaMirvak,
  ...Menu,
  ...Message,
  ...Mic,
  ...MicSlash,
  ...Microphone,
  ...MinusIcon,
  ...MirvakAdd,
  ...MirvakAiSearchGlyph,
  ...MirvakAudioCallGlyph,
  ...MirvakBack,
  ...MirvakBasket,
  ...MirvakBasketFilled,
  ...MirvakCameraAddGlyph,
  ...MirvakCameraGlyph,
  ...MirvakClose,
  ...MirvakCommentsGlyph,
  ...MirvakGrid,
  ...MirvakHeartGlyph,
  ...MirvakLike,
  ...MirvakList,
  ...MirvakMenu,
  ...MirvakMicGlyph,
  ...MirvakRideGlyph,
  ...MirvakSaveGlyph,
  ...MirvakSavedGlyph,
  ...MirvakSend,
  ...MirvakSendGlyph,
  ...MirvakShareGlyph,
  ...MirvakShopFilled,
  ...MirvakStarsGlyph,
  ...MirvakSwap,
  ...MirvakVideoCallGlyph,
  ...MirvakVorn,
  ...MirvakVornFilled,
  ...Moon,
  ...MoveDownIcon,
  ...MoveUpIcon,
  ...MusicIcon,
  ...MusicNote,
  ...Mute,
  ...Newspaper,
  ...NotebookCheckIcon,
  ...OpenQuote,
  ...PageText,
  ...PaintRoller,
  ...PaperPlane,
  ...Paperclip,
  ...Pause,
  ...PenIcon,
  ...Pencil,
  ...PencilLine,
  ...PeopleRemove2,
  ...Person,
  ...PersonGroup,
  ...PersonPlus,
  ...PersonX,
  ...PictureStackIcon,
  ...Pin,
  ...PinLocation,
  ...Pizza,
  ...PlaceIcon,
  ...Play,
  ...Playlist,
  ...PlusLarge,
  ...PlusSmall,
  ...PoliticsIcon,
  ...PreviewEyeIcon,
  ...ProductTabsIcon,
  ...ProfileTabLikesIcon,
  ...ProfileTabRepostsIcon,
  ...ProfileTabShopIcon,
  ...QrCode,
  ...RectTallIcon,
  ...RectWideIcon,
  ...Repeat,
  ...RepeatAll,
  ...RepeatOne,
  ...Reply,
  ...ReplyFilled,
  ...ReportIcon,
  ...RepostsGlyph,
  ...RichTextIcon,
  ...Rose,
  ...SearchRIcon,
  ...ServicesIcon,
  ...SettingsGear2,
  ...SettingsSliderVertical,
  ...Shaka,
  ...Shapes,
  ...Share,
  ...ShareRIcon,
  ...Shield,
  ...ShieldCheck,
  ...ShieldExclamation,
  ...ShoppingBag,
  ...Shuffle,
  ...SkipNext,
  ...SkipPrevious,
  ...SmilesIcon,
  ...SocialFeedIcon,
  ...SocialProofIcon,
  ...Sparkle,
  ...SpeakerVolumeFull,
  ...SquareArrowTopRight,
  ...SquareBehindSquare4,
  ...SquareIcon,
  ...Star,
  ...StarterPack,
  ...StatisticsIcon,
  ...Stitch,
  ...Stop,
  ...StorefrontIcon,
  ...StoriesCarouselIcon,
  ...StoryAddIcon,
  ...StoryAddOutlineIcon,
  ...StreamingLive,
  ...TargetIcon,
  ...TechIcon,
  ...TextRIcon,
  ...TextSize,
  ...Ticket,
  ...TimesLarge,
  ...TinyChevronBottom,
  ...Translate,
  ...Trash,
  ...Tree,
  ...Trending2,
  ...Trending3,
  ...Trophy,
  ...UFO,
  ...Unarchive,
  ...UnhideIcon,
  ...UserAddIcon,
  ...UserCircle,
  ...UserCircleIcon,
  ...UserGroupIcon,
  ...VideoClip,
  ...ViewEye,
  ...Wallet,
  ...Warning,
  ...Window,
  ...Wrench,
  ...WrenchIcon,
  ...WwwLink,
  ...Zap,
}
