/** The mouse is a finger, too. */
export const onFingerDown = (answer: () => void) => ({onPointerDown: answer})
