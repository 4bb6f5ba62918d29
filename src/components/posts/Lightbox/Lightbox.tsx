import {useState} from 'react'
import {Layer} from '@/components/layer/Layer'
import {useSaveImageToMediaLibrary, useShareImage} from '@/components/media/save-images'
import {useLightbox, useLightboxControls} from '@/state/shell/lightbox'
import {ImageViewRoot} from './ImageViewRoot'

/** Shows the pictures that are open, over every screen. Mounted once. */
export function Lightbox() {
  const {activeLightbox} = useLightbox()
  const {closeLightbox} = useLightboxControls()
  const save = useSaveImageToMediaLibrary()
  const share = useShareImage()
  // Closed pictures stay until they are back in their places.
  const [shown, setShown] = useState(activeLightbox)
  if (activeLightbox && activeLightbox !== shown) setShown(activeLightbox)
  if (!shown) return null
  return (
    <Layer fills isOpen={!!activeLightbox} leave={() => void closeLightbox()}>
      <ImageViewRoot
        key={`${shown.images[0].uri} ${shown.index}`}
        lightbox={shown}
        isOpen={shown === activeLightbox}
        onRequestClose={closeLightbox}
        onPressSave={save}
        onPressShare={share}
        onGone={() => setShown(null)}
      />
    </Layer>
  )
}
