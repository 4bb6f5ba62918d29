import {useEffect, useState} from 'react'
import {useLightbox, useLightboxControls} from '@/components/media/lightbox'
import {registerFloating} from '@/state/shell/navigation/floating'
import {ImageViewRoot} from './ImageViewRoot'

/** Shows the pictures that are open, over every screen. Mounted once. */
export function Lightbox() {
  const {activeLightbox} = useLightbox()
  const {closeLightbox} = useLightboxControls()
  // Closed pictures stay until they are back in their places.
  const [shown, setShown] = useState(activeLightbox)
  if (activeLightbox && activeLightbox !== shown) setShown(activeLightbox)
  useEffect(() => registerFloating('lightbox', {close: closeLightbox}), [closeLightbox])
  if (!shown) return null
  return (
    <ImageViewRoot
      key={`${shown.images[0].uri} ${shown.index}`}
      lightbox={shown}
      isOpen={shown === activeLightbox}
      onRequestClose={closeLightbox}
      onGone={() => setShown(null)}
    />
  )
}
