/** Milliseconds from the moment that the finger came down to the end of a frame. */
export interface Answer {
  /** All is done for the first frame but its drawing, for which a phone has others than the app's own thread. */
  done: number
  /** The first frame that changed anything. */
  answered: number
  /** The first frame that shows what the press leads to. */
  shown: number
  /** The last frame that changed anything. */
  complete: number
  /** For how long the page was busy without a pause. */
  longest: number
}

interface How {
  moves?: boolean
  isLively?: boolean
}

interface Watch {
  from(to: string, how?: How): void
  /** Once the page rests; with `isOver`, as far as it is known. */
  answer(isOver?: boolean): Answer | null
  /** The middle of the first such thing that a finger can reach. */
  placeOf(selector: string): {x: number; y: number} | undefined
}

/**
 * Runs in the page and watches what follows on a touch or a key. Written with methods alone: the
 * build marks named functions with a helper that the page does not have.
 */
export function watchPresses() {
  const QUIET_MS = 500
  const watch = {
    to: '',
    /** It is shown with the first picture of a video in it. */
    moves: false,
    /** Something moves all the time: only what is pressed answers, and what that leads to. */
    isLively: false,
    pressed: null as Element | null,
    down: 0,
    done: 0,
    answered: 0,
    shown: 0,
    changed: 0,
    longest: 0,
    /** The next frame is asked for. The press before may still be watched. */
    isAsked: false,
    /** A frame is being made: what its callbacks change stands in it, and not in the next. */
    inFrame: false,
    /** Something has changed for this frame; for the next one. */
    isDue: false,
    isNext: false,
    /** A selector that appears, or one that goes, with "!" before it. */
    from(to: string, {moves = false, isLively = false}: How = {}) {
      Object.assign(watch, {to, moves, isLively, pressed: null})
      Object.assign(watch, {down: 0, done: 0, answered: 0, shown: 0, changed: 0, longest: 0})
    },
    isShown() {
      const gone = watch.to.startsWith('!')
      const places = [...document.querySelectorAll(gone ? watch.to.slice(1) : watch.to)]
      const seen = places.some(place => {
        const {left, top, right, bottom, width, height} = place.getBoundingClientRect()
        const inside = right > 0 && bottom > 0 && left < innerWidth && top < innerHeight
        const stands = place.checkVisibility({visibilityProperty: true})
        return (
          inside && width > 0 && height > 0 && stands && (!watch.moves || watch.isMoving(place))
        )
      })
      return seen !== gone
    },
    isMoving(place: Element) {
      const videos = [...place.querySelectorAll('video')]
      return videos.some(video => video.getVideoPlaybackQuality().totalVideoFrames > 0)
    },
    placeOf(selector: string) {
      for (const target of document.querySelectorAll(selector)) {
        const {left, top, width, height} = target.getBoundingClientRect()
        const place = {x: left + width / 2, y: top + height / 2}
        const hit = document.elementFromPoint(place.x, place.y)
        if (target.contains(hit)) return place
      }
    },
    press({timeStamp, target}: Event) {
      if (watch.down) return
      watch.down = timeStamp
      watch.pressed = target instanceof Element ? target.closest('[role=button]') : null
      watch.isDue = false
      watch.isNext = false
      watch.askFrame()
    },
    askFrame() {
      if (!watch.isAsked) requestAnimationFrame(watch.frame)
      watch.isAsked = true
    },
    /** What tells that something is on its way, or how far a video is, moves all the time, and answers nobody. */
    isBusy({target}: MutationRecord) {
      const lines = [
        'seekLine',
        'watchedLine',
        'storyProgress',
        'sigLobbyScene',
        'sigHouseSeat-free',
      ]
      const moving = `[role=progressbar], ${lines.map(line => `[data-testid=${line}]`)}`
      return target instanceof Element && target.closest(moving) !== null
    },
    change(records: MutationRecord[]) {
      if (records.every(watch.isBusy)) return
      if (watch.isLively && !records.some(({target}) => watch.pressed?.contains(target))) {
        if (!watch.isShown()) return
      }
      if (watch.inFrame) watch.isDue = true
      else watch.isNext = true
      if (watch.down && !watch.answered) watch.done = performance.now() - watch.down
    },
    /** The first callback of each frame. The frame is on the glass when the next task begins. */
    frame() {
      watch.isAsked = false
      watch.endFrame()
      if (!watch.down) return
      // A new picture changes nothing in the page.
      if (watch.moves && !watch.shown && watch.isShown())
        watch.shown = performance.now() - watch.down
      watch.inFrame = true
      watch.isDue = watch.isNext
      watch.isNext = false
      watch.askFrame()
      // Before all else that waits.
      void scheduler.postTask(watch.endFrame, {priority: 'user-blocking'})
    },
    endFrame() {
      if (!watch.inFrame) return
      watch.inFrame = false
      if (!watch.isDue || !watch.down) return
      const now = performance.now() - watch.down
      watch.answered ||= now
      watch.changed = now
      // What has changed since then stands in the next frame.
      if (!watch.isNext && !watch.shown && watch.isShown()) watch.shown = now
    },
    answer(isOver = false) {
      const {done, answered, shown, changed: complete, longest, down, isLively} = watch
      const rests = down && performance.now() - down - Math.max(complete, 0) > QUIET_MS
      // What moves never rests.
      return (rests || watch.moves || isLively || isOver) && shown
        ? {done, answered, shown, complete: isLively ? shown : complete, longest}
        : null
    },
  }
  const early = {capture: true, passive: true}
  // What a finger does next is heard before all tasks, that of the frame before it, too.
  for (const type of ['pointerover', 'pointerdown', 'pointerup', 'touchend', 'click', 'keyup']) {
    document.addEventListener(type, watch.endFrame, early)
  }
  for (const type of ['pointerdown', 'keydown', 'keypress']) {
    document.addEventListener(type, watch.press, early)
  }
  new MutationObserver(watch.change).observe(document, {
    attributes: true,
    characterData: true,
    childList: true,
    subtree: true,
  })
  new PerformanceObserver(list => {
    for (const {startTime, duration} of list.getEntries()) {
      if (watch.down && startTime + duration > watch.down) {
        watch.longest = Math.max(watch.longest, duration)
      }
    }
  }).observe({type: 'longtask'})
  Object.assign(globalThis, {presses: watch satisfies Watch})
}

declare global {
  var presses: Watch
}
