import {Image} from 'expo-image'

interface Size {
  width: number
  height: number
}

/** The shape of a picture is what counts: it need not be read in full. */
const SMALL = {maxWidth: 400, maxHeight: 400}

/** Loads a picture, as for being drawn, to learn its measures. */
export async function pictureSize(uri: string): Promise<Size> {
  const picture = await Image.loadAsync(uri, SMALL)
  const {width, height} = picture
  picture.release()
  return {width, height}
}
