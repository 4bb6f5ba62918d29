let choose = () => {}

/** The video layer registers what picks the video that plays, among those on the screen. */
export function registerVideoChooser(chooser: () => void) {
  choose = chooser
}

/** Asks for the choice anew, after the videos on the screen have moved. */
export const updateActiveVideoViewAsync = () => choose()
