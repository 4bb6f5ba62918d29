/*
 * Photographs the page it wraps and stores the image as the landing's picture part. This happens
 * on request, through `part.measure`, and also by itself once the page is ready and has been calm
 * for a while. Both ways share `take`, which measures first and captures after.
 */
import {Image} from 'expo-image'
import {type ReactNode, useEffect, useRef} from 'react'
import {type HostInstance, useWindowDimensions, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {captureView, dropCapture} from '@/platform/view-capture'
import {
  keepPicture,
  type LandingRect,
  landingChanged,
  onLandingReady,
  PICTURE_PART,
  partOf,
  settleLanding,
} from '@/state/shell/islands/landing'
import {measureView} from './target'

const QUALITY = 0.9
/** What a page still moves after it is ready has come to rest by then. */
const CALM = 600

interface Props {
  landingKey?: string
  children?: ReactNode
}

/**
 * Around a page that islands fly to: its picture stands for it while the page itself is not there. The
 * app's own road is `target.tsx`, piece by piece.
 */
export function LandingSnapshot({landingKey, children}: Props) {
  const page = useRef<HostInstance>(null)
  const window = useWindowDimensions()
  useEffect(() => {
    if (!landingKey) return
    const part = partOf(landingKey, PICTURE_PART)
    // `done` gets rect and file together or neither: a page without a size is not captured, and a
    // failed capture drops the rect too.
    const take = (done: (rect?: LandingRect, file?: string) => void) =>
      measureView(page.current, async rect => {
        const file = rect && (await captureView(page, QUALITY))
        if (file) done(rect, file)
        else done()
      })

    const measure = (done: (rect?: LandingRect) => void) =>
      take((rect, file) => {
        // Set before `done`, so that the caller finds the copy in place. A failed take clears the
        // earlier one.
        part.liveFile = file
        part.liveCopy = rect && file && <Picture file={file} rect={rect} />
        done(rect)
      })
    part.measure = measure

    let calm: ReturnType<typeof setTimeout> | undefined
    const stop = onLandingReady(landingKey, () => {
      // Each new ready signal restarts the wait: after signals at 0 and 400 ms, the capture starts
      // at 1000.
      clearTimeout(calm)
      calm = setTimeout(() => {
        take((rect, file) => {
          if (!rect || !file) return
          // A picture that isn't accepted has no further use here, so its file is dropped.
          if (!settleLanding(part, rect, window.height, -1)) return dropCapture(file)
          keepPicture(part, file, <Picture file={file} rect={rect} />)
          landingChanged()
        })
      }, CALM)
    })
    return () => {
      stop()
      clearTimeout(calm)
      // Another wrapper with the same key may have put its own function here since; that one must
      // stay.
      if (part.measure === measure) part.measure = undefined
    }
  }, [landingKey, window.height])

  // Without `collapsable={false}` Android may flatten this view away, leaving nothing to measure
  // or capture.
  return (
    <View ref={page as never} collapsable={false} style={a.flex_1}>
      {children}
    </View>
  )
}

function Picture({file, rect: {width, height}}: {file: string; rect: LandingRect}) {
  return <Image source={file} style={{width, height}} />
}
