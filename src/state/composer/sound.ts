import type {Written} from './written'

/** The sound that goes out with what is written: it belongs to the video or picture that it was chosen for. */
export const soundIdOf = ({state, options}: Pick<Written, 'state' | 'options'>) =>
  state.thread.posts[0]?.embed.media ? options?.soundId : undefined
