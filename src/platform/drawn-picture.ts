import {ImageManipulator, type ImageManipulatorContext, type ImageRef} from 'expo-image-manipulator'

/** Lends a picture as it was drawn. Its pixels, 50 megabytes of a photo, are given back at once. */
export async function withDrawn<Made>(
  source: Parameters<typeof ImageManipulator.manipulate>[0],
  use: (picture: ImageRef) => Made | Promise<Made>,
  edit: (work: ImageManipulatorContext) => void = () => {},
): Promise<Made> {
  const work = ImageManipulator.manipulate(source)
  try {
    edit(work)
    const picture = await work.renderAsync()
    try {
      return await use(picture)
    } finally {
      picture.release()
    }
  } finally {
    work.release()
  }
}
