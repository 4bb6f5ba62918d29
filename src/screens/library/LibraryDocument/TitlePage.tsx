/*
 * Sets the cover, title, subtitle, author and reading time of a text one below the other, and
 * under them a button that plays it where it has a voice. The card is localized first, and what is
 * drawn afterwards comes from that copy. Lines without content are left out: a subtitle that only
 * repeats the author's name is not shown twice.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {DocumentCover} from '@/components/library/DocumentCover'
import {useDocumentVoice} from '@/components/library/useDocumentVoice'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {LibraryDocument} from '@/lib/library/api/types'
import type {Paper} from './look'
import {MARGIN} from './metrics'

interface Props {
  doc: LibraryDocument
  paper: Paper
}

const COVER = {width: 156, height: 204}
/** In letters: so many lines of large ones would push the text off the screen. */
const LONG = 60

/** What one sees first of a text. It stands there before the text does, and does not move when that comes. */
export function TitlePage({doc: given, paper}: Props) {
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  // Everything below, the voice included, takes this one and not the given doc, or the page could
  // mix two languages.
  const doc = localizeCard(given)
  const {inLine} = useReading()
  const navigation = useNavigation()
  // The title's length decides its size: with 60 letters it is still set large, with 61 it goes
  // one step down.
  const {title, subtitle, author_name, author_slug, reading_time_min: minutes} = doc
  // With 0 minutes this is false, and no "0 minutes" is put beside the author; 1 gives "1 minute"
  // and 5 gives "5 minutes".
  const time = minutes > 0 && t`${plural(minutes, {one: '# minute', other: '# minutes'})}`
  const muted = {color: paper.muted}
  return (
    <View
      style={[a.align_center, a.gap_md, a.pt_lg, {paddingHorizontal: MARGIN, paddingBottom: 36}]}
    >
      <DocumentCover doc={doc} {...COVER} />
      <Text
        accessibilityRole="header"
        style={[
          title.length > LONG ? a.text_2xl : a.text_3xl,
          a.font_bold,
          a.text_center,
          a.mt_md,
          {color: paper.ink},
        ]}
      >
        {title}
      </Text>
      {!!subtitle && subtitle !== author_name && (
        <Text style={[a.text_lg, a.text_center, a.leading_snug, muted]}>{subtitle}</Text>
      )}
      <Text
        {...(author_slug && {
          accessibilityRole: 'link',
          accessibilityLabel: t`More by ${author_name}`,
          // Role, label and press come together or not at all. Without a slug nothing is spread
          // here, and the name is plain text that doesn't pretend to be a link.
          onPress: () => navigation.navigate('LibraryAuthor', {slug: author_slug}),
        })}
        style={[a.text_sm, a.text_center, muted]}
      >
        {inLine(author_name, time)}
      </Text>
      <Voice doc={doc} />
    </View>
  )
}

/**
 * One button both starts and stops, through the same toggle. The hook runs before the early
 * return, as hooks must on each render; without a voice neither the button nor room for it
 * appears.
 */
function Voice({doc}: {doc: LibraryDocument}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const voice = useDocumentVoice(doc)
  if (!voice) return null
  const {isPlaying, isLoading, error, toggle} = voice
  // Loading counts as on already: the label says Pause while the icon is still the loader, and a
  // press then goes to toggle as well. The duration stands beside Listen alone.
  const isOn = isPlaying || isLoading
  const label = isOn ? t`Pause` : t`Listen`
  return (
    <View style={[a.align_center, a.gap_sm, a.mt_xs]}>
      <Button label={label} color="primary" size="large" onPress={toggle}>
        <ButtonIcon icon={isLoading ? Loader : isPlaying ? Pause : Play} position="left" />
        <ButtonText style={a.tabular}>{isOn ? label : inLine(label, doc.duration)}</ButtonText>
      </Button>
      {error && (
        <Text accessibilityLiveRegion="polite" style={[a.text_sm, a.text_center]}>
          {error}
        </Text>
      )}
    </View>
  )
}
