/*
 * Holds the pieces that the match list is put together from: headers, the button that follows
 * everybody, a contact's row with its invitation, the search field and two empty states. Apart
 * from FollowAll, they keep no state of their own and draw what they are given. InviteInfo is a
 * Header with fixed texts, and the search field hands each change up to its owner. FollowAll asks
 * toFollow who is left, sends those ids in one mutation and then hides itself.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {createOnce} from '@/base/once'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {FormField} from '@/components/forms/FormField'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {MagnifyingGlassX_Stroke2_Corner0_Rounded_Large as SearchX} from '@/components/icons/MagnifyingGlassX'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useGutters, useTheme} from '@/components/theme'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {logger} from '@/logger'
import type {DeviceContact} from '@/platform/contacts'
import {toFollow, useFollowAllMutation} from '@/state/people/queries/profile/follow-all'
import {contactName, mainNumber} from '../address-book'

interface HeaderProps {
  titleText: string
  largeTitle?: boolean
  subtitleText?: string
  /**
   * Draws a line over the header and leaves more room there, for a header that follows other rows.
   */
  hasContentAbove?: boolean
  /** At the far end of the title's row. */
  children?: ReactNode
}

export function Header({
  titleText,
  largeTitle,
  subtitleText,
  hasContentAbove,
  children,
}: HeaderProps) {
  // The theme gives the colours for the line and the subtitle; the layout atoms are the same in
  // all themes.
  const {atoms} = useTheme()
  const row = useRow()
  const gutters = useGutters([0, 'wide'])
  const above = [a.pt_4xl, styles.line, atoms.border_contrast_low]
  return (
    <View style={[gutters, a.pb_md, a.gap_sm, hasContentAbove ? above : a.pt_md]}>
      <View style={[row, a.align_center, a.justify_between, a.gap_sm]}>
        <Text
          accessibilityRole="header"
          style={[a.flex_1, a.font_bold, largeTitle ? a.text_3xl : a.text_xl]}
        >
          {titleText}
        </Text>
        {children}
      </View>
      {subtitleText && <Text style={[a.text_md, atoms.text_contrast_medium]}>{subtitleText}</Text>}
    </View>
  )
}

/** Follows everybody who was found and is not followed yet. */
export function FollowAll({profiles}: {profiles: ProfileView[]}) {
  const {t} = useLingui()
  const {mutateAsync, isPending} = useFollowAllMutation()
  // Worked out at the first render only: if there is nobody to follow then, the button stays away.
  // Profiles that change later do not bring it back.
  const [isDone, setIsDone] = useState(() => !toFollow(profiles).length)
  const press = async () => {
    // Asked again at the press, since some of the profiles may have been followed one by one since
    // the first render.
    const dids = toFollow(profiles)
    try {
      // With nobody left the request is skipped, but the button still counts as done and
      // disappears.
      if (dids.length) await mutateAsync(dids)
      setIsDone(true)
    } catch (error) {
      // isDone stays false after a failure, so the button remains and can be pressed again.
      logger.warn('contacts: following all failed', {safeMessage: String(error)})
      Toast.showError(error, t`That did not work. Please try again.`)
    }
  }
  // Kept in state, so that all renders share one wrapper instead of making a new one each time.
  // The action is handed over at each press, so it sees the current profiles.
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  // One person alone needs no button for all. This return has to stay below the hooks, because
  // React wants the same hooks called in every render.
  if (isDone || profiles.length < 2) return null
  return (
    <Button
      testID="followAll"
      label={t`Follow all`}
      size="small"
      color="primary_subtle"
      onPress={() => void once(press)}
    >
      <ButtonText>{t`Follow all`}</ButtonText>
      {isPending && <ButtonIcon icon={Loader} />}
    </Button>
  )
}

/** Heads the contacts who are not here, and says what to do about it. */
export function InviteInfo() {
  const {t} = useLingui()
  return (
    <Header
      hasContentAbove
      titleText={t`Not here yet`}
      subtitleText={t`Send them a link, and they’ll find you.`}
    />
  )
}

/**
 * A contact who is not here, with the name over the number. The number is set to run from left to
 * right even where the app's language does not. Inviting shares the plain address of the site; the
 * name goes only into the button's label, so that a screen reader can tell one row's button from
 * the next.
 */
export function ContactRow({contact}: {contact: DeviceContact}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const name = contactName(contact)
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_xl, a.py_sm]}>
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        <Text
          numberOfLines={1}
          style={[a.text_sm, a.tabular, atoms.text_contrast_medium, {writingDirection: 'ltr'}]}
        >
          {mainNumber(contact)}
        </Text>
      </View>
      <Button
        label={t`Invite ${name}`}
        size="small"
        color="secondary"
        onPress={() => void shareUrl(`https://${WEB_HOST}`, 'Mirvak')}
      >
        <ButtonText>{t`Invite`}</ButtonText>
      </Button>
    </View>
  )
}

/**
 * The text belongs to the caller: typing and clearing both go through onChange, and clearing
 * passes an empty string. The clear button is there only while there is something to clear.
 */
export function SearchInput({value, onChange}: {value: string; onChange: (text: string) => void}) {
  const {t} = useLingui()
  return (
    <FormField
      testID="contactsSearch"
      icon={Search}
      label={t`Search your contacts`}
      value={value}
      onChangeText={onChange}
      returnKeyType="search"
    >
      {!!value && (
        <Button
          label={t`Clear the search`}
          size="tiny"
          shape="round"
          color="secondary"
          variant="ghost"
          onPress={() => onChange('')}
        >
          <ButtonIcon icon={Times} />
        </Button>
      )}
    </FormField>
  )
}

/**
 * Stands in for the list when itemsOf returns no rows. Any header comes with at least one row
 * under or beside it, so an empty list means that neither accounts nor contacts fit the query.
 */
export function SearchEmptyState({query}: {query: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_lg, a.pt_5xl, a.px_5xl]}>
      <SearchX width={64} fill={atoms.text_contrast_low.color} />
      <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
        {t`Nobody in your contacts is called “${query}”.`}
      </Text>
    </View>
  )
}

/**
 * For an address book that gave neither matches nor contacts. ViewMatches shows it in place of
 * both the search field and the list, as there is nothing to search.
 */
export function TotallyEmptyState() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_lg, a.px_5xl, {paddingTop: 140}]}>
      <PersonX width={64} fill={atoms.text_contrast_low.color} />
      <Text style={[a.text_xl, a.font_bold, a.text_center]}>
        {t`There is nobody with a phone number in your contacts.`}
      </Text>
    </View>
  )
}

/**
 * hairlineWidth is the thinnest line the device can draw, so it differs between screens and cannot
 * be written as a fixed number.
 */
const styles = StyleSheet.create({line: {borderTopWidth: StyleSheet.hairlineWidth}})
