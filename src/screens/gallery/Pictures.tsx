/*
 * Draws a card for each banner and avatar of the signed-in accounts, with a band coloured from the
 * picture's tone, and offers a button that starts a web story from a file. The accounts give the
 * profiles, the profiles give the picture addresses, and the tones of these are prefetched before
 * each card reads its own.
 */
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useWebStoryComposer} from '@/components/stories/web/useWebStoryComposer'
import {WebStoryComposerDialog} from '@/components/stories/web/WebStoryComposerDialog'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {bandTones, useImageTone, usePrefetchTones} from '@/state/queries/image-tone'
import {useSession} from '@/state/session'
import {Line} from './pieces'

/** Bands in the tones of pictures, and a story of a file. */
export function Pictures() {
  const {accounts} = useSession()
  const {data} = useProfilesQuery({handles: accounts.map(({did}) => did)})
  // Flattened to one list with the banner before the avatar of each profile. Missing pictures are
  // dropped, and the list is empty until the profiles arrive, so no card is drawn till then.
  const pictures = (data?.profiles ?? []).flatMap(({banner, avatar}) =>
    [banner, avatar].filter(uri => uri !== undefined),
  )
  usePrefetchTones(pictures)
  // Only pick belongs to the button. All else that the hook returns goes to the dialog, so the two
  // share one composer state.
  const {pick, ...composer} = useWebStoryComposer()
  return (
    <>
      <Line>
        {pictures.map(uri => (
          <Banded key={uri} uri={uri} />
        ))}
      </Line>
      <Button label="A story of a file" color="secondary" size="large" onPress={pick}>
        <ButtonText>A story of a file</ButtonText>
      </Button>
      <WebStoryComposerDialog {...composer} />
    </>
  )
}

function Banded({uri}: {uri: string}) {
  const tone = useImageTone(uri)
  // Called with whatever the tone is, even when there is none yet. The card then prints 'No tone'
  // in place of it.
  const {clear, fade, band, tint} = bandTones(tone)
  return (
    <View style={styles.card}>
      <Image source={uri} accessibilityIgnoresInvertColors style={StyleSheet.absoluteFill} />
      <LinearGradient colors={[clear, fade]} style={a.flex_1} />
      <View style={{padding: 10, backgroundColor: band}}>
        <Text style={[a.text_sm, a.font_semi_bold, {color: tint}]}>{tone ?? 'No tone'}</Text>
      </View>
    </View>
  )
}

/**
 * The image fills the card absolutely, so the corners are round only because the overflow is
 * hidden.
 */
const styles = StyleSheet.create({
  card: {width: 160, height: 200, borderRadius: 14, overflow: 'hidden'},
})
