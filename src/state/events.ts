import type { LoginResult } from '../records/account.ts';

/** Someone signed in or changed the role. */
export class LoginSucceededEvent {
  constructor(readonly user: LoginResult) {}
}

/** A feature opens one of the candidate's tabs. */
export class SwitchTabEvent {
  constructor(readonly index: number) {}
}

/** An empty employer list leads back to the talent tab. */
export class GoHomeTabEvent {
  constructor(readonly index = 0) {}
}

/** Every tap on a tab, also on the current one. */
export class CandidateTabSelectedEvent {
  constructor(readonly index: number) {}
}
export class MainTabSelectedEvent {
  constructor(readonly index: number) {}
}

/** The unread total of the chats that are not muted. */
export class UnreadTotalEvent {
  constructor(readonly total: number) {}
}
/** It may have changed: whoever shows the conversations asks for them anew, and so it is counted. */
export class UnreadRecountedEvent {}

export class ImKickedEvent {}
export class ImSyncedEvent {}

/** A chat was begun with a greeting. */
export class GreetStartedEvent {
  constructor(
    readonly peerUid: string,
    readonly jobId: number,
  ) {}
}

export class OpenActivityTabEvent {
  constructor(readonly kind: 'viewme' | 'new_jobs') {}
}

/** The candidate applied somewhere, or changed a favourite: lists of either are out of date. */
export class OwnRecordsChangedEvent {}

/** Something that was paid for is there, also when its buyer has left the page: what shows it is out of date. */
export class DeliveredEvent {
  /** What was bought, as the room that sells it names it. */
  constructor(readonly item: string) {}
}

/** The job feed scrolls: the header shows or hides. */
export class HomeScrollEvent {
  constructor(readonly show: boolean) {}
}

/** The recruiter read a resume: the list of those is out of date. */
export class ResumeViewedEvent {
  /** The application that it came with; 0 for none. */
  constructor(readonly castingId = 0) {}
}
/** The company paid for a resume, and may see more of it from now on. */
export class ResumeUnlockedEvent {}
/** The company keeps a resume, or no longer does. */
export class FavouriteResumesChangedEvent {}

export class EmployerJobsChanged {
  readonly changed = true;
}
/** An invitation was sent, changed, answered or called off: whatever shows interviews is out of date. */
export class InterviewsChangedEvent {}
export class CompanyRecommendSettingChanged {
  constructor(readonly on: boolean) {}
}
export class AnnouncementFilterChangedEvent {}
export class CompanyEditorClosedEvent {}
export class NoticeCountersUpdatedEvent {}
