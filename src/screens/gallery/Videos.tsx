/*
 * Offers two ways into the videos: a button that opens the lightbox from its own place on the
 * screen, and a single quote cell that is switched in and out of focus. The lightbox gets a
 * measured rectangle and no thumbnail. The cell gets a constant quote and a store that lives as
 * long as this component.
 */
import {useRef, useState} from 'react'
import {type HostInstance, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {rectOf} from '@/components/media/rect-of'
import {atoms as a} from '@/components/theme'
import {QuoteCell} from '@/screens/videos/VideoFeed/cells'
import {createActiveIndexStore} from '@/state/videos/active-index'
import {openVideoLightbox} from '@/state/videos/lightbox'

/**
 * The part to be heard runs from 1500 to 9000 ms, seven and a half seconds. Kept outside the
 * component, so the cell gets the same object at each render.
 */
const QUOTE = {
  slug: 'kiln',
  text: 'The clay remembers every hand that was on it, and it forgives, in time, almost all of them.\nAlmost.',
  author: 'Khadija Amrani',
  title: 'What the kiln keeps',
  audio: {
    id: 'gallery',
    url: 'kiln.mp4',
    documentSlug: 'what-the-kiln-keeps',
    startMs: 1500,
    stopMs: 9000,
  },
}

/** The feed as it opens over any screen, out of what was pressed; and a page of it that nothing brings yet. */
export function Videos() {
  const frame = useRef<HostInstance>(null)
  // The function is passed, not called, so React makes the store once and keeps it.
  const [store] = useState(createActiveIndexStore)
  const [isHeard, setHeard] = useState(false)
  // Measured at the press, not before, as scrolling may have moved the button since. The lightbox
  // opens after the measurement is there.
  const open = async () =>
    openVideoLightbox({
      contentType: 'video',
      sourceContext: {type: 'feedgen'},
      initialPostUri: '',
      thumbRect: await rectOf(frame),
      thumbnailUri: null,
    })
  // `collapsable={false}` keeps the native view on Android; a plain wrapper could be flattened
  // away and leave nothing to measure.
  return (
    <View style={a.gap_md}>
      <View ref={frame} collapsable={false}>
        <Button label="Watch videos" color="primary" size="large" onPress={open}>
          <ButtonText>Watch videos</ButtonText>
        </Button>
      </View>
      <Button
        label="Read the quote"
        color="secondary"
        size="small"
        onPress={() => setHeard(!isHeard)}
      >
        <ButtonText>{isHeard ? 'Leave the quote' : 'Come to the quote'}</ButtonText>
      </Button>
      <View style={[a.rounded_lg, a.overflow_hidden]}>
        <QuoteCell quote={QUOTE} index={0} store={store} isFocused={isHeard} height={420} />
      </View>
    </View>
  )
}
