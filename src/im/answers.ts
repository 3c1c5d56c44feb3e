/**
 * For what is asked again before it is answered: an answer counts unless one to a later question has come already. On a
 * slow line the first one is worth having, and the last one must stand.
 */
export class Answers {
  private asked = 0;
  private taken = 0;

  /** The returned test belongs to the answer, when it is there. */
  ask(): () => boolean {
    const turn = ++this.asked;
    return () => {
      if (turn < this.taken) return false;
      this.taken = turn;
      return true;
    };
  }

  /** Whatever is still on its way counts no more. */
  forget(): void {
    this.taken = ++this.asked;
  }
}
