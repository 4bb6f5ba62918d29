/*
 * Builds the list of settings pages in three titled sections, with the texts by which each is
 * shown and searched. A local helper completes each page's entry with its test id, its visibility
 * and the way to open it; the assistant is written out by hand because it opens a sheet. Hidden
 * entries are dropped at the very end, so callers receive only what may be shown.
 */
import {useLingui} from '@lingui/react/macro'
import {Accessibility_Stroke2_Corner2_Rounded as Accessibility} from '@/components/icons/Accessibility'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {BubbleInfo_Stroke2_Corner2_Rounded as Info} from '@/components/icons/BubbleInfo'
import {CircleQuestion_Stroke2_Corner2_Rounded as Question} from '@/components/icons/CircleQuestion'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {PaintRoller_Stroke2_Corner2_Rounded as PaintRoller} from '@/components/icons/PaintRoller'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Sliders} from '@/components/icons/SettingsSliderVertical'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {useIsFindContactsFeatureEnabledBasedOnGeolocation} from '@/state/people/find-contacts'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {canOpen} from '@/state/shell/routes/v1'
import type {SettingsMapEntry, SettingsMapSection} from './search'

/**
 * Each name serves as the route to open and as the end of the test id: 'Moderation' gives
 * 'settingsModeration'. Renaming one changes both.
 */
type Page =
  | 'AccountSettings'
  | 'NotificationSettings'
  | 'MessagesSettings'
  | 'PrivacySettings'
  | 'Moderation'
  | 'FindContactsSettings'
  | 'AppearanceSettings'
  | 'LanguageSettings'
  | 'AccessibilitySettings'
  | 'ContentSettings'
  | 'HelpAndSupportSettings'
  | 'AboutSettings'

/**
 * The part of an entry that each page has to supply; the helper derives the rest.
 */
type Words = Pick<SettingsMapEntry, 'icon' | 'title' | 'subtitle' | 'keywords' | 'shown'>

/** Every page of settings, with the words under which it is found. */
export function useSettingsMap(): SettingsMapSection[] {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const canFindContacts = useIsFindContactsFeatureEnabledBasedOnGeolocation()
  // Visibility needs both conditions: a page that canOpen refuses stays hidden whatever the caller
  // passes, and `shown` counts as true when left out. The subtitle doubles as the accessibility
  // hint.
  const entry = (page: Page, {shown = true, ...words}: Words): SettingsMapEntry => ({
    ...words,
    hint: words.subtitle,
    testID: `settings${page}`,
    shown: shown && canOpen(page),
    open: () => navigation.navigate(page),
  })

  // A query may draw its words from title, subtitle and keywords together: "delete my account"
  // takes "account" from the title and the others from the keywords. Translated keywords should be
  // the words people type in that language, not a literal copy; own-words.test.tsx holds examples
  // that must keep working.
  const you = [
    entry('AccountSettings', {
      icon: Person,
      title: t`Account`,
      subtitle: t`E-mail, password, username and date of birth`,
      keywords: t`my email address mail change code sign in login two factor phone number name handle birthday delete close deactivate badge verified`,
    }),
    entry('NotificationSettings', {
      icon: Bell,
      title: t`Notifications`,
      subtitle: t`What you hear of, and from whom`,
      keywords: t`push alerts sound ringtone silent turn off replies mentions quotes likes reposts followers activity`,
    }),
    entry('MessagesSettings', {
      icon: Message,
      title: t`Messages`,
      subtitle: t`Who can write to you, and what they see`,
      keywords: t`chats calls read receipts last seen sound`,
    }),
    entry('PrivacySettings', {
      icon: Lock,
      title: t`Privacy and security`,
      subtitle: t`App passwords, and who can join in`,
      keywords: t`replies quotes interactions other apps`,
    }),
    entry('Moderation', {
      icon: Shield,
      title: t`Moderation`,
      subtitle: t`What you don’t want to see, and whom`,
      keywords: t`mute unmute muted words block unblock blocked accounts lists adult content warnings`,
    }),
    entry('FindContactsSettings', {
      icon: Contacts,
      title: t`Contacts`,
      subtitle: t`Friends from your phone’s contacts`,
      keywords: t`find people phone number address book`,
      shown: canFindContacts,
    }),
  ]
  // In the entry for languages, the names "English Français العربية اللغة" stand outside the
  // translated part. They stay searchable in every locale, so somebody stuck in a language they
  // can't read can still find the page by typing one of them.
  const app = [
    entry('AppearanceSettings', {
      icon: PaintRoller,
      title: t`Appearance`,
      subtitle: t`Light or dark, text size, app icon`,
      keywords: t`theme mode colours black dim night font typeface letters`,
    }),
    entry('LanguageSettings', {
      icon: Globe,
      title: t`Languages`,
      subtitle: t`Of the app, and of the posts that you see`,
      keywords: `${t`translation change`} English Français العربية اللغة`,
    }),
    entry('AccessibilitySettings', {
      icon: Accessibility,
      title: t`Accessibility`,
      subtitle: t`Descriptions, motion and vibration`,
      keywords: t`pictures ALT text autoplay videos GIF haptics mobile data saving internet`,
    }),
    entry('ContentSettings', {
      icon: Sliders,
      title: t`What you read`,
      subtitle: t`Interests, feeds, threads and links`,
      keywords: t`content media replies reposts quotes players browser verification badges`,
    }),
  ]
  // Has no `shown` field and asks canOpen nothing, so it is always listed. The hint repeats the
  // subtitle by hand and has to be changed along with it.
  const assistant: SettingsMapEntry = {
    icon: Sparkle,
    title: t`The assistant`,
    subtitle: t`What it knows, its voice, and what is sent`,
    keywords: t`AI Mirvak memory model privacy consent`,
    hint: t`What it knows, its voice, and what is sent`,
    testID: 'settingsAssistant',
    open: () => openSheetPage({name: 'vorn'}),
  }
  // The Help page and the section around it have the same title; the entry is keyed by its test
  // id, so the two do not clash.
  const help = [
    entry('HelpAndSupportSettings', {
      icon: Question,
      title: t`Help`,
      subtitle: t`Answers, and a way to write to us`,
      keywords: t`support questions problem contact`,
    }),
    entry('AboutSettings', {
      icon: Info,
      title: t`About`,
      subtitle: t`Version, terms and privacy policy`,
      keywords: t`legal update`,
    }),
  ]
  // The assistant comes last under "The app". SettingsScreen uses these titles as React keys, so
  // they must differ from each other in every language.
  const sections = [
    {title: t`You`, entries: you},
    {title: t`The app`, entries: [...app, assistant]},
    {title: t`Help`, entries: help},
  ]
  // Compares with false, not with truthiness: the assistant's `shown` is undefined and has to
  // pass. A section that loses all its entries is still returned with an empty list, and
  // SettingsScreen leaves it out.
  return sections.map(section => ({
    ...section,
    entries: section.entries.filter(({shown}) => shown !== false),
  }))
}
