import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable, View} from 'react-native'
import {asWritten} from '@/base/values'
import {useQuietGround} from '@/components/Button/context'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {CARD} from '@/components/studio/cockpit/cards'
import {InsightCardShape} from '@/components/studio/cockpit/shapes'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asRecords, asTexts} from '@/lib/assistant/cards/fields'
import {isolated} from '@/lib/strings/text'
import {isStorePage} from '@/lib/web-store/page-address'
import {runAction, useOutcome} from '@/state/assistant/cards/run'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {previewTokenFromUrl, setVornDraft} from '@/state/web-store/draft'
import {Finished} from './Finished'
import {CardShell, CardTitle, Part} from './kit'

interface Props {
  card: AnswerCard
}

/** How the shop looks from outside. Only the newest of them can still be opened. */
export function StorefrontPreviewCard({card}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const ground = useQuietGround()
  const openLink = useOpenLink()
  const [title, image, url] = [card.title, card.image, card.url].map(asWritten)
  const [themeId, projectId] = [card.themeId, card.projectId].map(asWritten)
  const isOwn = !!themeId || !!projectId
  const isOld = card.superseded === true
  const open = () => {
    if (!isOwn) return void openLink(url!)
    if (themeId) {
      const previewToken = (isStorePage(url) && previewTokenFromUrl(url)) || ''
      setVornDraft({projectId, themeId, previewToken})
    }
    openInFront('StorefrontWindow', projectId ? {projectId} : undefined)
  }
  return (
    <Pressable
      testID="storefrontPreview"
      role="button"
      accessibilityLabel={title || t`Your shop`}
      accessibilityHint={t`Opens your shop’s page`}
      disabled={isOld || !(url || isOwn)}
      onPress={open}
      style={({pressed}) => ({opacity: isOld ? 0.45 : pressed ? 0.8 : 1})}
    >
      <CardShell>
        {!!image && (
          <Image
            accessibilityIgnoresInvertColors
            source={image}
            contentFit="cover"
            style={[a.w_full, ground, {aspectRatio: 16 / 9}]}
          />
        )}
        <View style={[a.px_lg, a.py_md, a.gap_2xs]}>
          <CardTitle>{title || t`Your shop`}</CardTitle>
          {!!url && (
            <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
              {isolated(url.replace(/^https?:\/\/|[?#].*$/g, ''))}
            </Text>
          )}
        </View>
      </CardShell>
    </Pressable>
  )
}

export function PlaybookSuggestCard({card}: Props) {
  const {t} = useLingui()
  const {rtl} = useReading()
  const state = useOutcome(card)
  const title = asWritten(card.title)
  if (state === 'done') return <Finished about={title} />
  return (
    // The conversation has margins of its own.
    <View style={{marginHorizontal: -CARD.mx}}>
      <InsightCardShape
        bodyText={[title, ...asTexts(card.steps).map(step => `• ${step}`)].join('\n')}
        buttonLabel={state === 'running' ? t`One moment…` : t`Apply`}
        onButtonPress={() =>
          void runAction(card, 'applyPlaybook', {playbook: card.playbook}, t`Done.`)
        }
        isRTL={rtl}
      />
    </View>
  )
}

export function PlaybookAppliedCard({card}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {success} = useStatusColors()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <CardShell>
      <Part>
        <CardTitle>{asWritten(card.title)}</CardTitle>
        {asRecords(card.steps).map(({label, done}, at) => {
          const word = asWritten(label)
          return (
            <View
              key={`${at}:${word}`}
              accessible
              accessibilityLabel={done === true ? t`${word}, done` : t`${word}, not done yet`}
              style={[row, a.align_center, a.gap_sm]}
            >
              {done === true ? (
                <Check size="sm" style={{color: success}} />
              ) : (
                <Clock size="sm" style={text_contrast_medium} />
              )}
              <Text style={[a.flex_1, a.text_sm, a.leading_snug]}>{word}</Text>
            </View>
          )
        })}
      </Part>
    </CardShell>
  )
}
