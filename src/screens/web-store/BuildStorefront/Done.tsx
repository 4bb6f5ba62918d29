/*
 * Shows the finished store in a preview, with two ways on. "Try another" is left to the parent,
 * while "Go on" hands the new theme over as the draft and returns to the storefront window. The
 * preview follows the loading of the page by itself and has no effect on the buttons, so a preview
 * that fails doesn't stop anybody from going on.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {Foot} from '@/components/orders/checkout/Foot'
import {atoms as a, useTheme} from '@/components/theme'
import {StorePage} from '@/components/web-store/StorePage'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {BuildState} from '@/state/web-store/build'
import {previewTokenFromUrl, setVornDraft} from '@/state/web-store/draft'
import {choices} from './choices'

interface Props {
  state: BuildState
  onAgain: () => void
}

/** The store as it will be seen, and the ways on from there. */
export function Done({state, onAgain}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const navigation = useNavigationDeduped()
  const {themeId, previewUrl, count} = state
  // Sets the draft before navigating, so that it is in place when the storefront window comes back
  // into view.
  const goOn = () => {
    // Without a theme id no draft is set, but the way back still works.
    if (themeId) setVornDraft({themeId, previewToken: previewTokenFromUrl(previewUrl) ?? ''})
    // The written wish was meant for this store, so it is cleared. Taste and hue stay as they were
    // chosen.
    choices.set(now => ({...now, instruction: ''}))
    navigation.popTo('StorefrontWindow')
  }
  // `count` is the key of the preview, so another result mounts a new one that begins at "loading"
  // and doesn't inherit "there" or "failed".
  return (
    <>
      <View style={[a.flex_1, a.px_lg, a.pb_lg]}>
        <Preview key={count} address={previewUrl} />
      </View>
      <Foot>
        <View style={[row, a.gap_md]}>
          <Button
            testID="buildAgain"
            label={t`Try another`}
            size="large"
            color="secondary"
            onPress={onAgain}
            style={a.flex_1}
          >
            <ButtonText>{t`Try another`}</ButtonText>
          </Button>
          <Button
            testID="buildGoOn"
            label={t`Go on`}
            size="large"
            color="primary"
            onPress={goOn}
            style={a.flex_1}
          >
            <ButtonText>{t`Go on`}</ButtonText>
          </Button>
        </View>
      </Foot>
    </>
  )
}

function Preview({address = ''}: {address?: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The page has to be mounted while it loads, or it could never report back, so the loader covers
  // it with an opaque layer and doesn't replace it. A failure takes the page out and shows the
  // sentence, even if it comes after a successful load.
  const [phase, setPhase] = useState<'loading' | 'there' | 'failed'>('loading')
  return (
    <View style={[a.flex_1, a.overflow_hidden, a.border, styles.frame, atoms.border_contrast_low]}>
      {phase === 'failed' ? (
        <Empty page sentence={t`Your web store is ready, but its preview could not be shown.`} />
      ) : (
        <StorePage
          address={address}
          onLoad={() => setPhase('there')}
          onFail={() => setPhase('failed')}
        />
      )}
      {phase === 'loading' && (
        <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center, atoms.bg]}>
          <Loader size="xl" />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({frame: {borderRadius: 22, borderCurve: 'continuous'}})
