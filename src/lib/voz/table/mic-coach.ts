interface MicCoachNow {
  privateTable: boolean
  ended: boolean
  micOn: boolean
  /** The microphone was on at this table before. */
  everOpened: boolean
  nudging: boolean
  sandHeld?: boolean
  over?: boolean
  pillNear?: boolean
}

/** Whether to point at the microphone: once, and again when it is time. */
export const showMicCoach = (now: MicCoachNow) =>
  now.privateTable &&
  !now.ended &&
  !now.over &&
  !now.micOn &&
  !now.sandHeld &&
  !now.pillNear &&
  (!now.everOpened || now.nudging)
